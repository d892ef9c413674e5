using Seal;

// seal "builds/osx-arm64/Nine Lanterns.app"

Bundle.Seal(args[0]);
