#!/bin/sh
# Adds Nine Lanterns to the menu of applications. Once more if you have moved its folder.
set -e
here=$(cd "$(dirname "$0")" && pwd)
menu=${XDG_DATA_HOME:-$HOME/.local/share}/applications
mkdir -p "$menu"
cat >"$menu/nine-lanterns.desktop" <<END
[Desktop Entry]
Type=Application
Name=Nine Lanterns
Comment=Run a school of martial arts from above
Icon=$here/content/icon.png
Path=$here
Exec=sh -c "exec ./NineLanterns"
Categories=Game;Simulation;
StartupWMClass=Nine Lanterns
END
echo "Nine Lanterns is in your menu. To take it out, delete $menu/nine-lanterns.desktop"
