// The one source of all numbers. build.mjs writes tokens.css and tokens.json from it.
export const tokens = {
  color: {
    // surfaces, from the road up
    night: '#07090C', asphalt: '#0E1116', steel800: '#151A21', steel700: '#1D232C', steel600: '#29313C', steel500: '#3A4552', steel400: '#5B6875',
    chrome300: '#9DA9B5', chrome200: '#C9D1D9', chrome100: '#F1F4F7',
    // light: the one accent. What is lit can be pressed next or is chosen
    headlight: '#FFF1CC', headlightHot: '#FFFDF6', headlightLow: '#F2CF87', headlightInk: '#14100A', marker: '#FFA21F',
    // money and score, never used for anything else
    cash: '#7BDC4B', gold: '#FFCB2E', fuel: '#FF7F27', respect: '#49A8FF', chip: '#F2607D',
    // rarity
    uncommon: '#35C46A', rare: '#2F8BFF', epic: '#A855F7',
    // meaning
    good: '#5FE08A', bad: '#FF5440', badge: '#E8261C',
    // the five tiers (linear copies in tokens.json "tierRgb")
    tier1: 'rgb(186,15,15)', tier2: 'rgb(204,163,8)', tier3: 'rgb(26,153,191)', tier4: 'rgb(69,153,8)', tier5: 'rgb(10,168,150)',
    // difficulty and tachometer zones
    zoneGreen: '#46E070', zoneOrange: '#FF9A1F', zoneRed: '#F0301F',
  },
  font: { display: 'Alumni Sans', text: 'Fira Sans Condensed' },
  size: { countdown: 620, hero: 176, title: 84, h1: 64, h2: 50, h3: 40, label: 34, body: 28, small: 24, key: 22 },
  space: { s1: 8, s2: 16, s3: 24, s4: 32, s5: 48, s6: 64, edge: 48, bar: 104 },
  shape: { slantDeg: 12, slantTan: 0.2126, radius: 6, radiusPanel: 8, hairline: 2, button: 88, buttonSmall: 64, buttonMain: 120, touchMin: 64 },
  shadow: {
    panel: '0 18px 48px rgba(0,0,0,.55)', lift: '0 8px 18px rgba(0,0,0,.5)', lamp: '0 0 46px rgba(255,214,130,.5)',
    text: '0 2px 6px rgba(0,0,0,.75)', outline: '0 0 3px rgba(0,0,0,.9)',
  },
  motion: {
    fast: 100, press: 100, pressGrow: 250, panel: 250, swap: 200, fade: 500, count: 800, row: 150, talk: 600, typeLetter: 8, toastHold: 3000,
    easeOut: 'cubic-bezier(.16,.84,.3,1)', easeIn: 'cubic-bezier(.6,0,.9,.3)', backOut: 'cubic-bezier(.2,1.5,.4,1)', linear: 'linear',
  },
};
export const tierRgb = { 1: [.73, .06, .06], 2: [.8, .64, .03], 3: [.1, .6, .75], 4: [.27, .6, .03], 5: [.04, .66, .59] };
const kebab = s => s.replace(/([a-z])([A-Z0-9])/g, '$1-$2').toLowerCase().replace(/([a-z])(\d)/g, '$1-$2').replace('--', '-');
export const css = () => ':root {\n' + Object.entries(tokens).map(([g, o]) => `  /* ${g} */\n` + Object.entries(o).map(([k, v]) => {
  const u = g === 'size' || g === 'space' || (g === 'shape' && !/Deg|Tan/.test(k)) ? v + 'px' : g === 'motion' && typeof v === 'number' ? v + 'ms' : g === 'font' ? `'${v}'` : k === 'slantDeg' ? v + 'deg' : v;
  return `  --${g === 'color' ? '' : g + '-'}${kebab(k)}: ${u};`; }).join('\n')).join('\n') + '\n}\n';
export const json = () => JSON.stringify({ ...tokens, tierRgb, canvas: [1920, 1080], units: 'sizes in canvas units, motion in ms' }, null, 1) + '\n';
