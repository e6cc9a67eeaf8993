// The name of the game as a mark: a drag strip's broken line runs through the letters, and their upper half is already ahead.
import { word } from '../src/type.mjs';

const width = 1000,
  height = 250,
  left = 96,
  top = 26,
  letters = word('DRAYLINE', 'AlumniSans-BlackItalic', 318, { ls: 3 }),
  stretch = (width - left - 26) / letters.w,
  cut = top + letters.h * 0.63,
  line = 13,
  lead = 10, // how far the upper half is ahead
  lean = 0.213; // of the letters

/** The part of the letters between two heights, moved aside. */
const part = (name, from, to, aside) => `
  <clipPath id="${name}"><rect x="0" y="${from}" width="${width}" height="${to - from}"/></clipPath>
  <g clip-path="url(#${name})"><path d="${letters.d}" transform="translate(${left + aside} ${top}) scale(${stretch} 1)"/></g>`;

/** A dash of the line, as slanted as the letters. */
const dash = (x, length, y = cut, thickness = line) =>
  `<path d="M${x + lean * thickness} ${y}h${length}l${-lean * thickness} ${thickness}h${-length}z"/>`;

let dashes = '';
for (let x = 6, i = 0; x < width - 60; x += 112, i++) dashes += dash(x, Math.min(78, width - 26 - x));

const shapes = `${part('ahead', 0, cut - 6, lead)}${part('behind', cut + line + 6, height, 0)}`;

export default `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
  <defs>
    <linearGradient id="light" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FFFFFF"/><stop offset="0.55" stop-color="#FFF3D2"/><stop offset="1" stop-color="#F3CF83"/></linearGradient>
    <linearGradient id="paint" x1="0" y1="0" x2="1" y2="0"><stop offset="0" stop-color="#FFB21A" stop-opacity="0"/><stop offset="0.12" stop-color="#FFB21A"/><stop offset="1" stop-color="#FFD25A"/></linearGradient>
    <filter id="soft" x="-10%" y="-20%" width="120%" height="150%"><feGaussianBlur stdDeviation="7"/></filter>
  </defs>
  <g fill="#000" opacity="0.55" filter="url(#soft)" transform="translate(4 9)">${shapes.replaceAll('id="ahead"', 'id="a2"').replaceAll('#ahead', '#a2').replaceAll('id="behind"', 'id="b2"').replaceAll('#behind', '#b2')}</g>
  <g fill="url(#light)">${shapes}</g>
  <g fill="#FFBE32">${dashes}</g>
  <g fill="#FFF6E0" opacity="0.85">${dash(30, 54, top + letters.h * 0.2, 7)}${dash(12, 84, top + letters.h * 0.36, 7)}${dash(-6, 76, top + letters.h * 0.86, 7)}</g>
</svg>`;
