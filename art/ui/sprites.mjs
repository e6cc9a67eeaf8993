// Upright nine-slice pictures of all surfaces. The game shears their corners by 12 degrees where a piece is slanted.
import fs from 'fs'; import path from 'path'; import { execFileSync } from 'child_process';
/**
 * The padding lies on all four sides, so a cell of the sheet is 96 + 2 * 72 = 240 wide and 88 + 2
 * * 72 = 232 high.
 */
const P = 72, W = 96, H = 88; // padding for glow and shadow, size of the body
/**
 * The inline transform:none keeps the button upright. Its ::before can't be reached inline, so the
 * style block in write straightens that.
 */
const up = k => `<div class="btn ${k}" style="position:absolute;left:${P}px;top:${P}px;width:${W}px;height:${H}px;padding:0;transform:none"></div>`;
const sl = st => `<div class="sl" style="position:absolute;left:${P}px;top:${P}px;width:${W}px;height:${H}px;${st}"></div>`;
const box = (cls, st = '') => `<div class="${cls}" style="position:absolute;left:${P}px;top:${P}px;width:${W}px;height:${H}px;${st}"></div>`;
/**
 * Carries no class, so the look of the piece has to come from st.
 */
const raw = st => `<div style="position:absolute;left:${P}px;top:${P}px;width:${W}px;height:${H}px;${st}"></div>`;
/**
 * The key becomes the name in surfaces.json, and the order here decides the place in the sheet: an
 * insertion moves the pictures behind it. Names that start with badge or lamp also choose their
 * border in measure.
 */
export const sprites = {
  btn_main: up('main'), btn_main_hover: up('main hover'), btn_main_press: up('main press'), btn_steel: up(''), btn_steel_hover: up('hover'), btn_steel_press: up('press'),
  btn_quiet: up('quiet'), btn_warn: up('warn'), btn_cash: up('cash'), btn_cash_press: up('cash press'), btn_gold: up('gold'), btn_gold_press: up('gold press'), btn_held: up('held'),
  pill: sl(''), tab_on: `<div class="tab sl on" style="position:absolute;left:${P}px;top:${P}px;width:${W}px;height:${H}px;padding:0"></div>`, tab_off: `<div class="tab sl" style="position:absolute;left:${P}px;top:${P}px;width:${W}px;height:${H}px;padding:0"></div>`,
  toggle_on: `<div class="toggle sl on" style="position:absolute;left:${P}px;top:${P}px;width:${W}px;height:${H}px"></div>`, toggle_off: `<div class="toggle sl" style="position:absolute;left:${P}px;top:${P}px;width:${W}px;height:${H}px"></div>`,
  knob: raw('border-radius:5px;background:linear-gradient(#fffdf6,#ffe6ae);box-shadow:inset 0 -5px 0 #d9a24e,0 4px 12px rgba(0,0,0,.6)'),
  panel: box('panel'), card: box('card'), card_on: box('card on'), cell: box('cell').replace('position:absolute', 'position:absolute'), cell_on: box('cell on'), cell_hover: box('cell hover'),
  tier_gloss: raw('border-radius:6px;background:linear-gradient(180deg,rgba(255,255,255,.26),rgba(255,255,255,0) 55%);box-shadow:inset 0 2px 0 rgba(255,255,255,.45),inset 0 0 0 1px rgba(0,0,0,.3)'),
  white: raw('border-radius:6px;background:#fff'), bar_gloss: raw('border-radius:3px;background:linear-gradient(180deg,rgba(255,255,255,.4),rgba(255,255,255,0) 60%)'),
  balloon: raw('border-radius:10px;background:linear-gradient(180deg,#fff4d8,#ffe9bd);box-shadow:0 12px 30px rgba(0,0,0,.55)'),
  lamp_on: `<span class="lamps" style="position:absolute;left:${P + 20}px;top:${P + 36}px"><i class="on" style="width:56px;height:24px"></i></span>`, lamp_off: `<span class="lamps" style="position:absolute;left:${P + 20}px;top:${P + 36}px"><i style="width:56px;height:24px"></i></span>`,
  badge: `<span class="badge" style="left:${P + 26}px;top:${P + 22}px"></span>`, badge_ok: `<span class="badge ok" style="left:${P + 26}px;top:${P + 22}px"></span>`,
  glow: `<div style="position:absolute;inset:0;background:radial-gradient(closest-side,#fff,rgba(255,255,255,.28) 45%,rgba(255,255,255,0))"></div>`,
  focus_ring: raw('border-radius:6px;box-shadow:inset 0 0 0 3px #fffdf6,0 0 30px rgba(255,226,160,.5)'),
};
// Small pieces have a body of their own: left, top, width, height within their picture.
const bodies = { badge: [P + 26, P + 22, 44, 44], badge_ok: [P + 26, P + 22, 44, 44], lamp_on: [P + 20, P + 36, 56, 24], lamp_off: [P + 20, P + 36, 56, 24] };
/**
 * Distances run left, top, right, bottom. A plain piece gets pad 72 and border 86 on each side;
 * lamp_on gets pad 92, 108, 92, 100 and border 106, 118, 106, 110.
 */
const measure = (name, w, h) => {
  const [x, y, bw, bh] = bodies[name] ?? [P, P, W, H], pad = [x, y, w - x - bw, h - y - bh];
  // The first number goes to left and right, the second to top and bottom. For a badge 22 + 22 is
  // its full 44, so no middle is left to stretch.
  const [across, along] = name.startsWith('badge') ? [22, 22] : name.startsWith('lamp') ? [14, 10] : [14, 14];
  return { pad, border: pad.map((p, i) => p + (i % 2 ? along : across)) };
};
/**
 * The folder here must hold ui.css and an already written tokens.css, because the page links both
 * by relative name.
 */
export const write = (here, out) => {
  // 35 names in 8 columns need 5 rows, which makes a sheet of 1920 by 1160.
  const names = Object.keys(sprites), cols = 8, cw = W + 2 * P, ch = H + 2 * P, rows = Math.ceil(names.length / cols), meta = { picture: 'surfaces.png', size: [cols * cw, rows * ch], shearDegrees: 12, sprites: {} };
  // The map also fills meta.sprites, so it must run before meta is written. Index 9 lands at x
  // 240, y 232, and overflow:hidden keeps a wide shadow out of the neighbouring cell.
  const body = names.map((n, i) => { const x = (i % cols) * cw, y = Math.floor(i / cols) * ch; meta.sprites[n] = { rect: [x, y, cw, ch], ...measure(n, cw, ch) }; return `<div style="position:absolute;left:${x}px;top:${y}px;width:${cw}px;height:${ch}px;overflow:hidden">${sprites[n]}</div>`; }).join('');
  const f = path.join(here, 'sprites.tmp.html');
  fs.writeFileSync(f, `<!doctype html><meta charset="utf-8"><link rel="stylesheet" href="tokens.css"><link rel="stylesheet" href="ui.css"><style>html,body{background:none;width:${cols * cw}px;height:${rows * ch}px}.btn::before,.sl::before{transform:none!important}.toggle b{display:none}.btn.press,.btn.held{transform:none}</style>${body}`);
  // Blocks until the browser ends and throws when it fails, so surfaces.json is not written after
  // a failed run. The zero background keeps the sheet transparent.
  execFileSync('chromium', ['--headless', '--no-sandbox', '--disable-gpu', '--hide-scrollbars', '--allow-file-access-from-files', '--default-background-color=00000000', `--window-size=${cols * cw},${rows * ch}`, '--screenshot=' + path.join(out, 'surfaces.png'), 'file://' + f], { stdio: 'ignore' });
  fs.unlinkSync(f); fs.writeFileSync(path.join(out, 'surfaces.json'), JSON.stringify(meta, null, 1) + '\n');
};
