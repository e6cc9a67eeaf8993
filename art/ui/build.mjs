// node art/ui/build.mjs [--surfaces]   writes the design's numbers to content/ui and, with --surfaces, all nine-slice pictures (needs chromium).
// Run art/sprites/build.mjs afterwards: it enters the pictures into the index.
import fs from 'fs'; import path from 'path'; import { fileURLToPath } from 'url';
import * as tokens from './tokens.mjs'; import { write } from './sprites.mjs';
const here = path.dirname(fileURLToPath(import.meta.url)), content = path.join(here, '..', '..', 'content');
fs.writeFileSync(path.join(content, 'ui', 'tokens.json'), tokens.json());
if (process.argv.includes('--surfaces')) {
  const css = path.join(here, 'tokens.css');
  fs.writeFileSync(css, tokens.css());
  write(here, path.join(content, 'sprites', 'ui'));
  fs.unlinkSync(css);
}
