// Everything that is made: look-up name (and other names), drawing, its canvas and its size in the game.
import fs from 'fs';
import { startIds } from './lib.mjs';
import { home, tier1 } from './people_home_tier1.mjs';
import { tier2, tier3 } from './people_tiers2_3.mjs';
import { tier4, tier5, all } from './people_tiers4_5.mjs';
import { rivals } from './people_rivals.mjs';
import { faces, ground, TIER } from './avatars.mjs';
import * as marks from './marks.mjs';
import { decals } from './decals.mjs';
import { parts } from './parts.mjs';
import { chests, money, things, calendar } from './goods.mjs';
import { trucks, stages, offers } from './scenes.mjs';
import { blocks, rarity, headers, coins, app } from './misc.mjs';
import { icons } from './icons.mjs';
/**
 * Filled while the module loads; build.mjs then picks the entries by group. The drawings
 * themselves only run when source() is called.
 */
export const items = [];
/**
 * A canvas of two numbers starts at 0 0; one of four is taken as it is, which lets an entry show
 * just a part of a drawing.
 */
const add = (group, name, draw, viewBox, out, options = {}) =>
  items.push({ group, name, draw, vb: viewBox.length === 2 ? [0, 0, ...viewBox] : viewBox, out, ...options });
// people: [key, index name, other names, colour behind the head]
export const people = [];
/**
 * Left, top and side of a square on the portrait canvas of 480 x 600. Whoever is not listed gets
 * the default in the loop below.
 */
const HEAD_CROPS = {
  Chet: [90, 84, 320],
  Ossie: [120, 60, 330],
  Cato: [86, 70, 320],
  Regina: [84, 40, 340],
  BigWalt: [40, 30, 400],
  Birdie: [84, 160, 300],
  NineGearNell: [100, 50, 290],
  Mateo: [86, 110, 300],
  GravelKid: [90, 100, 300],
  Haul: [90, 82, 310],
  Wilma: [70, 110, 310],
  Hank: [86, 120, 310],
  Bruno: [80, 110, 320],
  Peggy: [90, 120, 300],
  Ivan: [80, 120, 330],
  Salome: [86, 90, 310],
  Roscoe: [90, 130, 300],
  Duke: [90, 104, 310],
};
/**
 * The first name that namesOf returns becomes the main one in the index, the others become its
 * further names.
 */
const group = (set, tier, namesOf) => {
  for (const name in set) people.push({ key: name, draw: set[name], tier: tier, names: namesOf(name) });
};
// Somebody new in home needs an entry here, as the name is looked up by key.
group(home, 0, (k) => [
  {
    Chet: 'Sprites/Characters/OwnerChet',
    Durir: 'Sprites/Characters/OwnerGirl',
    Haul: 'Sprites/Characters/OwnerSeller',
    Referee: 'Sprites/Characters/Referee',
  }[k],
]);
[tier1, tier2, tier3, tier4, tier5].forEach((set, index) =>
  group(set, index + 1, (name) => [`Sprites/TeamCharacters/TIER_${index + 1}/${name}`]),
);
// One drawing under five names. Tier 0 has no team colour, so the background comes from
// BACKGROUNDS by key.
group(all, 0, (k) => [1, 2, 3, 4, 5].map((n) => `Sprites/TeamCharacters/TIER_${n}/${k}`));
/**
 * BigWalt becomes Big Walt, NineGearNell becomes Nine Gear Nell.
 */
const full = (k) => k.replace(/([a-z])([A-Z])/g, '$1 $2');
// Tier -1 marks the rivals: it selects their common background and gives their heads a second name
// as a face.
group(rivals, -1, (k) => [`Sprites/TeamCharacters/Rivals/${full(k)}`]);
const BACKGROUNDS = { Chet: '#a85a1c', Durir: '#12807d', Haul: '#7a5a1c', Referee: '#5b6875', Duke: '#8a1410', '-1': '#4a5a6e' };
for (const person of people) {
  // With file set, build.mjs writes a reduced palette instead of lossless colours, except in the
  // group offers.
  add('portraits', person.names[0], person.draw, [480, 600], [720, 900], { also: person.names.slice(1), file: 1 });
  const box = HEAD_CROPS[person.key] || [92, 108, 296];
  person.box = box;
  // Team colour first, then the person's own colour, then the one of the tier. If none is found,
  // inner() draws no ground.
  person.bg = person.tier > 0 ? TIER[person.tier] : BACKGROUNDS[person.key] || BACKGROUNDS[person.tier];
  // The portrait is drawn again and enlarged until the crop fills the canvas. For Chet, 90 84 320
  // gives a scale of 1.5: the point 90 84 moves to 0 0 and 410 404 to 480 480.
  add(
    'heads',
    'Sprites/Heads/' + full(person.key),
    () => `<g transform="scale(${480 / box[2]}) translate(${-box[0]} ${-box[1]})">${person.draw()}</g>`,
    [480, 480],
    [192, 192],
    // In a tournament they are players like others, and their faces are looked up as such.
    { back: person.bg, also: person.tier < 0 ? ['Sprites/Avatar/Face/rival_' + full(person.key).toLowerCase().replace(/ /g, '_')] : [] },
  );
}
for (const k in faces)
  add(
    'avatars',
    'Sprites/Avatar/Face/' + k,
    faces[k],
    [480, 480],
    [384, 384],
    k === 'avatar_free_6' ? { also: ['Sprites/Avatar/default'] } : {},
  );
// One drawing of 640 x 640 gives two pictures, its upper and its lower half, which meet at y 320.
for (const k in marks.frames) {
  add('avatars', 'Sprites/Avatar/Frame/Top/' + k, marks.frames[k], [0, 0, 640, 320], [512, 256]);
  add('avatars', 'Sprites/Avatar/Frame/Bottom/' + k, marks.frames[k], [0, 320, 640, 320], [512, 256]);
}
for (const k in marks.badges) add('avatars', 'Sprites/Avatar/Badge/' + k, marks.badges[k], [240, 200], [192, 160]);
for (const k in marks.emblems) add('marks', 'team_' + k.toLowerCase(), marks.emblems[k], [512, 512], [384, 384]);
// The words are looked up with the keys of the makers, so both sets need the same keys.
for (const k in marks.makers) {
  add('marks', 'brands/' + k, marks.makers[k], [320, 320], [256, 256]);
  add('marks', 'makers/' + k, marks.words[k], [640, 180], [512, 144]);
}
// slice(6) cuts off "plain" and the character after it: plain_3 would become bg-large_tier_3.
for (const k in marks.shields)
  add('marks', k.startsWith('plain') ? 'bg-large_tier_' + k.slice(6) : 'shield_' + k, marks.shields[k], [480, 480], [192, 192]);
for (const folder in decals)
  for (const k in decals[folder]) {
    // Each decal carries its own size, used for canvas and output alike, so one unit is one pixel.
    const drawing = decals[folder][k];
    add('decals', `Textures/Decals/${folder}/${k}`, drawing, [drawing.w, drawing.h], [drawing.w, drawing.h], { file: 1, folder: folder });
  }
// The uncommon part also answers to the name without a rarity.
for (const k in parts)
  add('parts', k, parts[k], [512, 512], [320, 320], k.endsWith('_uncommon') ? { also: [k.replace('_uncommon', '')] } : {});
for (const k in stages) add('parts', k, stages[k], [640, 340], [640, 340]);
for (const k in chests) add('goods', k, chests[k], [640, 480], [512, 384], k === 'chest_parts' ? { also: ['icon_free_chest_small'] } : {});
for (const set of [money, things])
  for (const k in set) add('goods', k, set[k], [480, 400], [336, 280], k === 'fuel_1' ? { also: ['icon_fuel_full_small'] } : {});
for (const k in calendar) add('goods', k, calendar[k], [320, 320], [256, 256]);
for (const k in trucks) add('goods', k, trucks[k], [640, 320], [384, 192]);
for (const k in blocks) add('small', k, blocks[k], [128, 80], [64, 40]);
for (const k in rarity) add('small', k, rarity[k], [128, 128], [128, 128]);
for (const k in coins) add('small', k, coins[k], [128, 128], [128, 128]);
add('small', 'icon_main_large', app.icon_main_large, [512, 512], [256, 256]);
for (const k in headers) add('offers', k, headers[k], [640, 900], [640, 900], { file: 1 });
for (const k in offers)
  add('offers', 'Sprites/Offers/' + k, offers[k], [1824, 640], [1824, 640], {
    file: 1,
    also: k === 'triple' ? ['Sprites/Offers/warhead', 'Sprites/Offers/anvil', 'Sprites/Offers/needle'] : [],
  });
// white icons in two tones, to be tinted
const whiteIcon = (name) => () =>
  `<g fill="#ffffff" style="color:#fff">${icons[name]
    .replace(/currentColor/g, '#ffffff')
    .replace(/class="b"/g, 'opacity=".45"')
    .replace(/class="k"/g, 'fill="#0b0d11"')}</g>`;
// whiteIcon returns a function, so a name missing from icons fails only when the picture is drawn,
// not here.
for (const k of ['engine', 'turbo', 'intake', 'nitrous', 'body', 'tyres', 'transmission'])
  add('small', 'types_' + k, whiteIcon(k), [64, 64], [128, 128]);
for (const k of ['decal', 'paint', 'bumper', 'lights', 'tubes', 'mirrors', 'cabine', 'wheels', 'lock'])
  add('small', 'icon_' + k, whiteIcon(k), [64, 64], [128, 128]);
// These are drawn twice: here at 96 pixels, and below at 128 with all other icons.
for (const k in icons) if (k.startsWith('quest_')) add('small', k, whiteIcon(k), [64, 64], [96, 96]);
for (const k in icons) add('icons', 'icons/' + k, whiteIcon(k), [64, 64], [128, 128]);
// layers of the rev counter, and the road shield that marks races on the map
const layer = (name) => () =>
  fs
    .readFileSync(new URL(`./dial/${name}.svg`, import.meta.url), 'utf8')
    .replace(/<svg[^>]*>/, '')
    .replace('</svg>', '');
// layer() strips the svg tag with its viewBox, so the canvas given here has to match the file. The
// dial layers share one canvas and therefore fit on top of each other.
for (const k of ['face', 'scale', 'zone', 'hub', 'needle']) add('dial', 'dial/' + k, layer(k), [520, 520], [640, 640]);
add('dial', 'map_shield', layer('map_shield'), [100, 104], [200, 208]);
/**
 * startIds has to run before the drawing, with a text made from group and name. Both happen in one
 * synchronous call, so the parallel workers of build.mjs cannot get between them. The ground comes
 * first because later SVG elements cover earlier ones.
 */
export const inner = (item) => {
  startIds(item.group + item.name);
  return (item.back ? ground(item.back) : '') + item.draw();
};
/**
 * Width and height only set the pixels, the viewBox keeps the drawing's own units; build.mjs asks
 * for twice the output size. Without them the canvas size is used.
 */
export const source = (item, width, height) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width || item.vb[2]}" height="${height || item.vb[3]}" viewBox="${item.vb.join(' ')}">${inner(item)}</svg>`;
