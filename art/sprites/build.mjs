// node build.mjs [group,...] [--sheets]: pictures at the sizes of use, atlases and index.json into content/sprites; contact sheets into out/.
import fs from 'fs';
import path from 'path';
import sharp from 'sharp';
import { fileURLToPath } from 'url';
import { items, source } from './src/items.mjs';
import { sheets } from './src/sheets.mjs';

const here = path.dirname(fileURLToPath(import.meta.url));
const content = path.join(here, '..', '..', 'content', 'sprites');
const PAGE = 2048;
const GAP = 4;
const MAP_TILE_RIM = 8; // what a tile of the race map repeats of its neighbours
const LARGE = { unlimited: true, limitInputPixels: false };
const LOSSLESS = { compressionLevel: 9 };
const FEW_COLOURS = { palette: true, quality: 95, effort: 8, dither: 0 };

const write = (file, bytes) => {
  file = path.resolve(content, file);
  fs.mkdirSync(path.dirname(file), { recursive: true });
  fs.writeFileSync(file, bytes);
};

/** The pixels of a picture, drawn at twice the size and scaled down for clean edges. */
const render = (item) => {
  const [width, height] = item.out;
  return sharp(Buffer.from(source(item, width * 2, height * 2)), LARGE)
    .resize(width, height, { fit: 'fill', kernel: 'lanczos3' })
    .ensureAlpha()
    .raw()
    .toBuffer();
};

const asRaw = ([width, height]) => ({ width, height, channels: 4 });

/** Does the work for every entry of the list, a few at a time. */
const each = async (list, work, workers = 8) => {
  let next = 0;
  const worker = async () => {
    while (next < list.length) await work(list[next++]);
  };
  await Promise.all(Array.from({ length: workers }, worker));
};

/** Enters a picture under all its names. */
const enter = (index, item, file, x = 0, y = 0) => {
  for (const name of [item.name, ...(item.also || [])]) index[name] = { file, rect: [x, y, ...item.out] };
};

/** Writes each picture as a file of its own. */
const writeSingles = (group, pictures, index) =>
  each(pictures, async (item) => {
    const file = `png/${item.name.replace(/ /g, '')}.png`;
    const format = group === 'offers' || !item.file ? LOSSLESS : FEW_COLOURS;
    write(
      file,
      await sharp(await render(item), { raw: asRaw(item.out) })
        .png(format)
        .toBuffer(),
    );
    enter(index, item, file);
  });

/** The place of a picture on a page: in a row that is high enough, or in a new one. Null if the page is full. */
const findPlace = (page, [width, height]) => {
  let row = page.rows.find((row) => height <= row.height && row.x + width + GAP <= PAGE);
  if (!row) {
    if (page.y + height + GAP > PAGE) return null;
    row = { x: GAP, y: page.y, height };
    page.rows.push(row);
    page.y += height + GAP;
  }
  const place = [row.x, row.y];
  row.x += width + GAP;
  return place;
};

/** Spreads pictures over pages, the highest first. */
const pack = (pictures) => {
  const pages = [];
  for (const item of [...pictures].sort((a, b) => b.out[1] - a.out[1] || b.out[0] - a.out[0])) {
    let place;
    let page = pages.find((page) => (place = findPlace(page, item.out)));
    if (!page) {
      page = { y: GAP, rows: [], pictures: [] };
      pages.push(page);
      place = findPlace(page, item.out);
    }
    page.pictures.push({ item, place });
  }
  return pages;
};

const writePage = async (file, page, index) => {
  const layers = [];
  await each(page.pictures, async ({ item, place: [x, y] }) => {
    layers.push({ input: await render(item), raw: asRaw(item.out), left: x, top: y });
    enter(index, item, file, x, y);
  });
  const height = Math.min(PAGE, Math.ceil(page.y / 4) * 4);
  const clear = { r: 0, g: 0, b: 0, alpha: 0 };
  write(
    file,
    await sharp({ create: { width: PAGE, height, channels: 4, background: clear } })
      .composite(layers)
      .png({ compressionLevel: 9, adaptiveFiltering: true })
      .toBuffer(),
  );
};

/** Enters what other scripts make: nine-slices with their glow and slice lines, and the race map. */
const enterOthers = async (index) => {
  const surfaces = JSON.parse(fs.readFileSync(path.join(content, 'ui/surfaces.json')));
  for (const [name, sprite] of Object.entries(surfaces.sprites)) index['ui/' + name] = { file: 'ui/' + surfaces.picture, ...sprite };
  const enterFolder = async (folder, prefix, rim) => {
    for (const entry of fs.readdirSync(path.join(content, folder), { withFileTypes: true })) {
      if (!entry.isFile()) continue;
      const file = `${folder}/${entry.name}`;
      const { width, height } = await sharp(path.join(content, file)).metadata();
      index[prefix + path.parse(entry.name).name] = { file, rect: [rim, rim, width - 2 * rim, height - 2 * rim] };
    }
  };
  await enterFolder('map', '', 0);
  await enterFolder('photos', 'photos/', 0);
  await enterFolder('map/tiles', 'race_map_tile_', MAP_TILE_RIM);
};

const writeIndex = (index) => {
  const lines = Object.keys(index)
    .sort()
    .map((name) => JSON.stringify(name) + ': ' + JSON.stringify(index[name]));
  write('index.json', '{\n' + lines.join(',\n') + '\n}\n');
};

const buildGroups = async (wanted) => {
  const old = path.join(content, 'index.json');
  const index = wanted && fs.existsSync(old) ? JSON.parse(fs.readFileSync(old)) : {};
  for (const group of new Set(items.map((item) => item.group))) {
    if (wanted && !wanted.includes(group)) continue;
    const pictures = items.filter((item) => item.group === group);
    let pages = [];
    if (group === 'icons' || group === 'small') {
      pages = pack(pictures);
      for (const [number, page] of pages.entries()) await writePage(`atlas/${group}_${number}.png`, page, index);
    } else await writeSingles(group, pictures, index);
    console.log(group, pictures.length, 'pictures,', pages.length, 'atlas pages');
  }
  await enterOthers(index);
  writeIndex(index);
};

const args = process.argv.slice(2);
if (!args.includes('--sheets')) await buildGroups(args.find((argument) => !argument.startsWith('--'))?.split(','));
for (const [name, picture] of Object.entries(sheets()))
  write(
    path.join(here, '..', '..', 'out', `sheet-${name}.png`),
    await sharp(Buffer.from(picture), LARGE).removeAlpha().png(LOSSLESS).toBuffer(),
  );
