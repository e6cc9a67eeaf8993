// node single.mjs NAME ...: draws single/NAME.svg, or the SVG text that single/NAME.mjs exports, into content/sprites/single/NAME.png.
import fs from 'fs';
import path from 'path';
import sharp from 'sharp';
import { fileURLToPath, pathToFileURL } from 'url';

const here = path.dirname(fileURLToPath(import.meta.url));
const names = process.argv.slice(2);
// Ends with status 1 before anything is written.
if (names.length === 0) {
  console.error('Name the pictures to draw: node single.mjs icons/bell');
  process.exit(1);
}

/**
 * An SVG file wins if a module of the same name exists too. The import gets a URL because an
 * absolute Windows path is not accepted there.
 */
async function drawing(name) {
  const stem = path.join(here, 'single', name);
  if (fs.existsSync(stem + '.svg')) return fs.readFileSync(stem + '.svg');
  return Buffer.from((await import(pathToFileURL(stem + '.mjs'))).default);
}

for (const name of names) {
  const svg = await drawing(name);
  // The final size, read at the default density of 72. A drawing of 1000 x 250 is rendered at 2000
  // x 500 by density 144 and then brought back to these numbers.
  const { width, height } = await sharp(svg).metadata();
  const file = path.join(here, '..', '..', 'content', 'sprites', 'single', name + '.png');
  fs.mkdirSync(path.dirname(file), { recursive: true });
  // Twice the size, then down: clean edges.
  const large = await sharp(svg, { density: 144 }).png().toBuffer();
  await sharp(large).resize(width, height, { fit: 'fill' }).png({ compressionLevel: 9, adaptiveFiltering: true }).toFile(file);
  console.log(`${name}: ${width} x ${height}, ${Math.ceil(fs.statSync(file).size / 1024)} KB`);
}
