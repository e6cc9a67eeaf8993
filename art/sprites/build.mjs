// node build.mjs [group,...] [--sheets]: pictures at the sizes of use, atlases and index.json into content/sprites; contact sheets into out/.
import { createRequire } from 'module';
import fs from 'fs';
import path from 'path';
import { fileURLToPath } from 'url';
const sharp = createRequire(import.meta.url)('sharp'),
  here = path.dirname(fileURLToPath(import.meta.url)),
  content = path.join(here, '..', '..', 'content', 'sprites');
const { items, inner, source } = await import('./src/items.mjs');
const { sheets } = await import('./src/sheets.mjs');
const args = process.argv.slice(2),
  only = args.find((a) => !a.startsWith('--')),
  PAGE = 2048,
  GAP = 4;
const write = (file, bytes) => {
  file = path.resolve(content, file);
  fs.mkdirSync(path.dirname(file), { recursive: true });
  fs.writeFileSync(file, bytes);
};
const svg = (s) => Buffer.from(s),
  SHARP_OPTIONS = { unlimited: true, limitInputPixels: false },
  png = { palette: true, quality: 95, effort: 8, dither: 0 };
const render = async (item) =>
  sharp(svg(source(item, item.out[0] * 2, item.out[1] * 2)), SHARP_OPTIONS)
    .resize(item.out[0], item.out[1], { fit: 'fill', kernel: 'lanczos3' })
    .ensureAlpha()
    .raw()
    .toBuffer(); // twice the size, then down: clean edges
const each = async (list, work, workers = 8) => {
  let i = 0;
  await Promise.all(
    Array.from({ length: workers }, async () => {
      while (i < list.length) await work(list[i++]);
    }),
  );
};
if (!args.includes('--sheets')) {
  const idx = path.join(content, 'index.json'),
    index = only && fs.existsSync(idx) ? JSON.parse(fs.readFileSync(idx)) : {};
  const groups = [...new Set(items.map((i) => i.group))].filter((g) => !only || only.split(',').includes(g));
  for (const g of groups) {
    const list = items.filter((i) => i.group === g);
    const file = (it) => it.name.replace(/ /g, '');
    const isPacked = g === 'icons' || g === 'small',
      single = isPacked ? [] : list,
      packed = (isPacked ? list : []).sort((a, b) => b.out[1] - a.out[1] || b.out[0] - a.out[0]);
    await each(single, async (it) => {
      const f = `png/${file(it)}.png`,
        raw = await render(it);
      write(
        f,
        await sharp(raw, { raw: { width: it.out[0], height: it.out[1], channels: 4 } })
          .png(g === 'offers' || !it.file ? { compressionLevel: 9 } : png)
          .toBuffer(),
      );
      for (const n of [it.name, ...(it.also || [])]) index[n] = { file: f, rect: [0, 0, ...it.out] };
    });
    const pages = [];
    for (const it of packed) {
      const [w, h] = it.out;
      let pg = pages.find((q) => {
        for (const r of q.rows)
          if (h <= r.h && r.x + w + GAP <= PAGE) {
            it.at = [r.x, r.y];
            r.x += w + GAP;
            return true;
          }
        if (q.y + h + GAP <= PAGE) {
          q.rows.push({ x: w + 2 * GAP, y: q.y, h });
          it.at = [GAP, q.y];
          q.y += h + GAP;
          return true;
        }
        return false;
      });
      if (!pg) {
        pg = { y: GAP, rows: [], items: [] };
        pages.push(pg);
        pg.rows.push({ x: w + 2 * GAP, y: GAP, h });
        it.at = [GAP, GAP];
        pg.y += h + GAP;
      }
      pg.items.push(it);
    }
    for (const [n, pg] of pages.entries()) {
      const f = `atlas/${g}_${n}.png`,
        comp = [];
      await each(pg.items, async (it) => {
        comp.push({ input: await render(it), raw: { width: it.out[0], height: it.out[1], channels: 4 }, left: it.at[0], top: it.at[1] });
        for (const nm of [it.name, ...(it.also || [])]) index[nm] = { file: f, rect: [...it.at, ...it.out] };
      });
      const hh = Math.min(PAGE, Math.ceil(pg.y / 4) * 4);
      write(
        f,
        await sharp({ create: { width: PAGE, height: hh, channels: 4, background: { r: 0, g: 0, b: 0, alpha: 0 } } })
          .composite(comp)
          .png({ compressionLevel: 9, adaptiveFiltering: true })
          .toBuffer(),
      );
    }
    console.log(g, list.length, 'pictures,', pages.length, 'atlas pages');
  }
  // pictures that other scripts make: nine-slices with their glow and slice lines, and the race map
  const ui = JSON.parse(fs.readFileSync(path.join(content, 'ui/surfaces.json')));
  for (const [n, s] of Object.entries(ui.sprites)) index['ui/' + n] = { file: 'ui/' + ui.picture, ...s };
  for (const f of fs.readdirSync(path.join(content, 'map')).sort()) {
    const m = await sharp(path.join(content, 'map', f)).metadata();
    index[f.replace(/\.\w+$/, '')] = { file: 'map/' + f, rect: [0, 0, m.width, m.height] };
  }
  write(
    'index.json',
    '{\n' +
      Object.keys(index)
        .sort()
        .map((k) => JSON.stringify(k) + ': ' + JSON.stringify(index[k]))
        .join(',\n') +
      '\n}\n',
  );
}
for (const [n, s] of Object.entries(sheets()))
  write(
    path.join(here, '..', '..', 'out', `sheet-${n}.png`),
    await sharp(svg(s), SHARP_OPTIONS).removeAlpha().png({ compressionLevel: 9 }).toBuffer(),
  );
