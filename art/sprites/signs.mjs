// node signs.mjs: draws what boards and finish messages show into content/tracks/signs, and the sheet of lens flares.
// A clip is a strip of frames above each other, a pixel for each lamp of its wall.
import fs from 'fs';
import path from 'path';
import sharp from 'sharp';
import { fileURLToPath } from 'url';
import { word } from './src/type.mjs';

/**
 * Found from the script's own place, so the working directory of the call does not matter.
 */
const tracks = path.join(path.dirname(fileURLToPath(import.meta.url)), '..', '..', 'content', 'tracks');
const [PINK, GOLD, CYAN, VIOLET, GREEN, NIGHT] = ['#ff3d9e', '#ffcb2e', '#35d8ff', '#5a22b8', '#3dff73', '#0b0716'];
const clamp = (value) => Math.min(1, Math.max(0, value));
const range = (count) => [...Array(count).keys()];

/** A word around a point, as high as asked and at most as wide. */
function letters(text, font, x, y, height, widest, style) {
  const shape = word(text, font, 200);
  // Height alone sets the vertical scale; a word that would be too wide is only squeezed sideways.
  // An outline of 600 x 100 with height 28 and widest 142 gets down 0.28 and across 0.237 instead
  // of 0.28.
  const [across, down] = [Math.min(height / shape.h, widest / shape.w), height / shape.h];
  return `<path transform="translate(${x - (shape.w * across) / 2} ${y - height / 2}) scale(${across} ${down})" d="${shape.d}" ${style}/>`;
}

/** @param draw gets the frame's number and the share of the clip that has passed */
async function strip(name, width, height, frames, draw) {
  // Promise.all returns the frames in the order of their numbers, whichever is finished first, so
  // the concatenation below puts frame 0 at the top.
  const pictures = await Promise.all(
    range(frames).map((frame) => {
      // The share starts at 0 and stays below 1: the last of 32 frames gets 31/32.
      const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${draw(frame, frame / frames)}</svg>`;
      // Four channels in each frame, as the raw description of the whole strip says; with three,
      // the rows would no longer fit.
      return sharp(Buffer.from(svg)).ensureAlpha().raw().toBuffer();
    }),
  );
  fs.mkdirSync(path.join(tracks, 'signs'), { recursive: true });
  await sharp(Buffer.concat(pictures), { raw: { width, height: height * frames, channels: 4 } })
    .png({ compressionLevel: 9 })
    .toFile(path.join(tracks, 'signs', name + '.png'));
}

/** The wall of the finish with a running chain of lamps around it; it opens from its middle line. */
function wall(frame, open, colour, inner) {
  // At 0 nothing shows, from 1 on the full height of 44. At 1/3 the slit is 14.7 high and starts
  // at y 14.7, so its middle stays at 22.
  const high = 44 * clamp(open);
  // Dash and gap make a period of 10, and the chain moves 3 a frame, so it looks the same again
  // after ten frames.
  return `<clipPath id="wall"><rect y="${22 - high / 2}" width="160" height="${high}" rx="5"/></clipPath>
    <g clip-path="url(#wall)"><rect width="160" height="44" fill="${NIGHT}"/>${inner}
    <rect x="1" y="1" width="158" height="42" rx="4" fill="none" stroke="${colour}" stroke-width="2" stroke-dasharray="6 4" stroke-dashoffset="${frame * 3}"/></g>`;
}

/**
 * Each wedge is 120 long, which reaches past the corners of a wall of 160 x 44 from its middle.
 */
function rays(x, y, turn, colour) {
  return range(12)
    .map((ray) => `<path d="M0 0L120 -14V14Z" fill="${colour}" transform="translate(${x} ${y}) rotate(${ray * 30 + turn})"/>`)
    .join('');
}

function verdict(text, colour, rim, backdrop) {
  return (frame) => {
    // The word shrinks from 1.7 at frame 0 over 1.175 at frame 2 to 1 at frame 4. Without the
    // clamp the square would let it grow again afterwards.
    const pop = 1 + 0.7 * (1 - clamp(frame / 4)) ** 2;
    const fill = frame === 4 || frame === 5 ? '#fff' : colour;
    // Open until frame 28, then 0.75, 0.5 and 0.25 at frame 31. The 32 is the number of frames
    // that both callers give to strip; change them together.
    return wall(
      frame,
      (32 - frame) / 4,
      rim,
      backdrop(frame) +
        letters(text, 'bowlby-one', 80, 22, 28 * pop, 142 * pop, `fill="${fill}" stroke="${NIGHT}" stroke-width="22" paint-order="stroke"`),
    );
  };
}

await strip('check', 160, 44, 12, (frame) =>
  wall(
    frame,
    (frame + 1) / 3,
    CYAN,
    range(16 * 6)
      .map((square) => {
        const [column, row] = [square % 16, Math.floor(square / 16)];
        // The phase makes the wave run to the right, about 1.3 columns a frame.
        const wave = Math.sin(column * 0.7 - frame * 0.9);
        // Six rows from y -8 to 52 still cover the wall when the wave moves them by 3 up or down.
        return (column + row) % 2
          ? ''
          : `<rect x="${column * 10}" y="${row * 10 - 8 + wave * 3}" width="10" height="10" fill="#fff" opacity="${0.85 + wave * 0.15}"/>`;
      })
      .join(''),
  ),
);
await strip(
  'win',
  160,
  44,
  32,
  verdict('YOU WIN', GOLD, PINK, (frame) => rays(80, 22, frame * 2, VIOLET)),
);
// Seven bars 8 apart fill the modulus of 56, so a bar that leaves below enters above without a
// break in the spacing.
await strip(
  'lose',
  160,
  44,
  32,
  verdict('YOU LOSE', '#dfe6ee', CYAN, (frame) =>
    range(7)
      .map((line) => `<rect y="${((line * 8 + frame) % 56) - 8}" width="160" height="3" fill="#1b2a55"/>`)
      .join(''),
  ),
);

await strip('countdown', 48, 36, 48, (frame) => {
  // Twelve frames for each value: 3, 2, 1 and then 0, which is shown as GO.
  const [value, passed] = [3 - Math.floor(frame / 12), (frame % 12) / 12];
  // Indexed by the value, so 3 is cyan and GO is green.
  const colour = [GREEN, GOLD, PINK, CYAN][value];
  // The bar shrinks towards the middle: halfway through a figure it starts at x 12 and is 24 wide.
  // GO has no bar and therefore sits lower, and is the only one with rays.
  return (
    `<rect width="48" height="36" fill="${NIGHT}"/>` +
    (value ? '' : rays(24, 18, frame * 5, '#0c4a22')) +
    letters(value ? `${value}` : 'GO', 'bowlby-one', 24, value ? 16 : 18, 26, 44, `fill="${colour}"`) +
    (value ? `<rect x="${24 * passed}" y="32" width="${48 * (1 - passed)}" height="3" fill="${colour}"/>` : '')
  );
});
// The frame number is the figure itself, with GO in the place of 0.
await strip(
  'figures',
  32,
  24,
  10,
  (value) =>
    '<rect width="32" height="24" fill="#141414"/>' + letters(value ? `${value}` : 'GO', 'russo-one', 16, 12, 20, 30, 'fill="#fff"'),
);

// The port's plates: stencilled on the side of a container.
for (const [name, text, paint, ink] of [
  ['stencil_win', 'YOU WIN', '#d9541a', '#fff3c4'],
  ['stencil_lose', 'YOU LOSE', '#27506e', '#dfe6ee'],
])
  await strip(
    name,
    768,
    216,
    1,
    () =>
      `<rect x="6" y="6" width="756" height="204" rx="8" fill="${paint}" stroke="#10141a" stroke-width="10"/>` +
      range(24)
        .map(
          (rib) => `<path d="M${30 + rib * 30} 24v168" stroke="#000" stroke-opacity=".2" stroke-width="10"/>
      <path d="M${37 + rib * 30} 24v168" stroke="#fff" stroke-opacity=".13" stroke-width="4"/>`,
        )
        .join('') +
      [11, 733]
        .flatMap((x) => [11, 185].map((y) => `<rect x="${x}" y="${y}" width="24" height="20" fill="#10141a" opacity=".7"/>`))
        .join('') +
      letters(text, 'saira-stencil-one', 389, 113, 132, 670, 'fill="#000" opacity=".45"') +
      letters(text, 'saira-stencil-one', 384, 108, 132, 670, `fill="${ink}"`),
  );

// Star, streak, ring and hexagon: the light at x and y from -1 to 1, and none at the rim.
const flares = [
  (x, y, radius, angle) =>
    (1 - clamp(radius)) ** 2 *
    (Math.exp(-radius * 4) * 1.3 +
      Math.abs(Math.cos(angle * 3 + 0.6)) ** (8 + radius * 260) * 0.8 +
      Math.abs(Math.sin(angle * 7)) ** 24 * 0.16),
  (x, y) => (1 - Math.abs(x)) ** 1.5 * (Math.exp(-((y * 5) ** 2)) * 0.7 + (1 - y * y) ** 3 * 0.35),
  (x, y, radius) => Math.exp(-(((radius - 0.8) * 12) ** 2)) + clamp((0.8 - radius) * 8) * radius * 0.25,
  (x, y) => {
    // Exactly 1 on the edge of the hexagon, smaller inside: at x 0 the edge lies at y 0.83.
    const out = Math.max(Math.abs(y), Math.abs(x) * 0.866 + Math.abs(y) / 2) / 0.83;
    return clamp((1 - out) * 9) * (0.6 + 0.4 * out ** 4);
  },
];
const SIDE = 192;
const sheet = Buffer.from(
  range(4 * SIDE * SIDE).map((pixel) => {
    const [column, row] = [pixel % (2 * SIDE), Math.floor(pixel / (2 * SIDE))];
    // Divided by SIDE - 1, so that the first and last pixel of a quarter are exactly -1 and 1.
    const [x, y] = [column, row].map((at) => ((at % SIDE) / (SIDE - 1)) * 2 - 1);
    // Quarters in reading order: star and streak above, ring and hexagon below.
    const flare = flares[Math.floor(row / SIDE) * 2 + Math.floor(column / SIDE)];
    // The star exceeds 1 at its centre; without the clamp such a value would wrap around in the
    // byte.
    return Math.round(clamp(flare(x, y, Math.hypot(x, y), Math.atan2(y, x))) * 255);
  }),
);
await sharp(sheet, { raw: { width: 2 * SIDE, height: 2 * SIDE, channels: 1 } })
  .toColourspace('b-w')
  .png({ compressionLevel: 9 })
  .toFile(path.join(tracks, 'textures', 'flares.png'));
