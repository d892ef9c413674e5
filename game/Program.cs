using Engine;

using var app = new App();
using var window = new Window(app, "Nine Lanterns");
while (window.Step()) { }
