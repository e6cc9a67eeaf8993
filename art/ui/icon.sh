#!/usr/bin/env bash
# The icon of the window: the game's first letter over two road dashes. Needs ImageMagick.
cd "$(dirname "$0")/../.." || exit 1
convert -size 512x512 gradient:'#2B343F-#0C0E12' \
    -font content/fonts/AlumniSans-BlackItalic.ttf -pointsize 470 -fill '#FFF0C8' -gravity center -annotate -6-56 D \
    -fill '#FFA01E' -draw 'polygon 92,404 240,404 231,446 83,446' -draw 'polygon 276,404 424,404 415,446 267,446' \
    \( -size 512x512 xc:black -fill white -draw 'roundrectangle 8,8 503,503 90,90' \) -alpha off -compose CopyOpacity -composite \
    -resize 128x128 -depth 8 -strip content/ui/icon.png
convert content/ui/icon.png -define icon:auto-resize=128,48,32,16 src/Desktop/Drayline.ico
