// Tiers 4 and 5 and the Duke.
import { shape, lit, clip, line, circle, mirrored, at, ring, cloud } from './lib.mjs';
import { GOLD, GREY_HAIR } from './palettes.mjs';
import { SKINS, MOUTHS, brim, glasses, shield, torso, pair, bust } from './bust.mjs';
import { fist } from './people_tiers2_3.mjs';
/**
 * Light to dark. The coloured lists have a fourth, darkest tone that the neutral ones lack:
 * CYAN[3] exists, WHITE[3] does not. Noor takes single tones by index, while the others mostly
 * hand over the whole list.
 */
const GREEN = ['#a5e04a', '#459908', '#1d4408', '#0d2104'],
  CYAN = ['#6ff0dc', '#0aa896', '#064d47', '#032622'],
  WHITE = ['#ffffff', '#dfe4e9', '#7e8893'],
  BLACK = ['#525b68', '#23272f', '#0f1115'];
/**
 * Each value is a function, so importing draws nothing; items.mjs calls it once for the portrait
 * and once more for the head. The key is part of the look-up name, as in
 * Sprites/TeamCharacters/TIER_4/Jonah, and selects the head crop, so renaming one changes both.
 * Inside body, face and front the pieces are joined into one text, and a later piece covers an
 * earlier one: the order of the additions is the order of the layers. Coordinates are those of the
 * 480 x 600 portrait canvas.
 */
export const tier4 = {
  // The glasses are not worn but pushed up: a group moves them 96 units above the place where
  // glasses() draws them. They stand last in front, after the green crown and the band across its
  // lower edge, because either would cover them otherwise. In the body the grey strand is drawn
  // before the small green band that crosses it at y 446, and the patch at the left before its
  // zigzag line. In the face the beard comes before the mouth, which would vanish beneath it if
  // they were swapped.
  Jonah: () =>
    bust({
      skin: SKINS.burnt,
      faceShape: 'long',
      nose: 'l',
      pose: [0, -10, -3, 1],
      chin: 396,
      back: shape('#3f464f', 'M150 200Q140 300 162 380H318Q340 300 330 200Z'),
      body:
        torso('reg', '#7a5a34') +
        shape('#d8cdb8', 'M200 416L240 500L282 416Z') +
        pair('M240 500L290 400L344 428L300 500Z', '#a8804c', 10) +
        lit(
          'M300 400Q366 420 356 476Q372 520 346 590L326 600Q310 560 322 520Q300 470 296 430Z',
          GREY_HAIR,
          318,
          10,
          line('#5c6570', 4, 'M322 430Q346 500 334 580'),
        ) +
        shape('#459908', 'M304 446l58 2-2 16-58-4z') +
        lit('M84 500l60-12 10 56-60 10z', GREEN, 116, 0) +
        line('#fff6e0', 5, 'M98 530l14-22 10 14 10-16 10 20'),
      face:
        brim('long', 246, 0.85) +
        shape('#d8452c', 'M228 250L202 296Q210 314 244 306Q252 280 238 250Z', 'opacity=".45"') +
        lit(
          'M172 306Q180 396 240 410Q300 396 308 306Q300 340 280 352Q240 362 200 352Q180 340 172 306Z',
          ['#ffffff', '#d2d8de', '#6d7681'],
          240,
          8,
        ) +
        MOUTHS.smirk() +
        line('#ae5232', 5, 'M280 300Q296 318 290 344M294 262l16 6M292 274l16 8') +
        line('#561f16', 5, 'M198 300Q184 318 190 344'),
      front:
        lit('M158 200Q152 92 240 88Q328 92 322 200Q240 182 158 200Z', GREEN, 'M60 60H238Q268 130 250 210H60Z', 16) +
        line('#1d4408', 4, 'M268 92Q300 130 304 194') +
        lit('M146 208Q240 176 334 208Q356 226 336 236Q240 204 144 236Q124 226 146 208Z', GREEN, 240, 10) +
        `<g transform="translate(0 -96)">` +
        glasses('square', ['#d4ff8a', '#3f8a10', '#1a3c08'], { noarm: 1, w: 9, two: 1 }) +
        '</g>',
    }),
  // The stripes of the garment are pairs that meet at x 240, dark on the left and bright on the
  // right; both halves need the same heights there, 470 and 506 for the wide one, or the point of
  // the chevron breaks. They run from x -10 to 490, past both edges of the canvas. The braids end
  // at y 580 and are drawn before their ties at 560 to 574, so a little hair shows below. The hair
  // in front is one outline that goes over the head and back along the forehead, which leaves the
  // face open; the green headband follows because it crosses the hair.
  Dakota: () =>
    bust({
      skin: SKINS.copper,
      faceShape: 'square',
      nose: 'hook',
      ears: false,
      lip: 224,
      back: shape('#1c1517', 'M146 190Q130 300 150 372H330Q350 300 334 190Z'),
      body:
        lit(
          'M8 600Q30 480 132 440L204 414H280L350 440Q450 480 472 600Z',
          ['#d8c8a4', '#a08a62', '#54462e'],
          240,
          20,
          shape('#1d4408', 'M-10 560L240 470V506L-10 596Z') +
            shape('#5cb814', 'M240 470L490 560V596L240 506Z') +
            shape('#3a2f1e', 'M-10 612L240 522V532L-10 622Z') +
            shape('#6a5838', 'M240 522L490 612V622L240 532Z'),
        ) +
        shape('#2a2216', 'M196 414L240 470L286 414Z') +
        lit(
          'M134 330Q108 380 126 420Q108 460 126 500Q112 540 130 580H150Q168 540 152 500Q170 460 152 420Q172 380 166 330Z',
          ['#6a565a', '#30262a', '#171114'],
          null,
          8,
          line('#171114', 5, 'M116 420L160 404M116 500L160 484'),
        ) +
        lit(
          'M314 330Q308 380 328 420Q310 460 328 500Q312 540 330 580H350Q368 540 354 500Q372 460 354 420Q372 380 346 330Z',
          ['#7a646a', '#3a2e33', '#171114'],
          null,
          9,
          line('#171114', 5, 'M320 420L364 404M320 500L364 484'),
        ) +
        shape('#1d4408', 'M118 560h42v14h-42z') +
        shape('#5cb814', 'M320 560h44v14h-44z'),
      face:
        MOUTHS.line() +
        line('#8a4c2b', 5, 'M286 306Q298 326 292 344') +
        glasses('pilot', ['#e6ffb0', '#5cb814', '#1d4408'], { two: 1, w: 9 }) +
        line('#171114', 8, 'M254 226L312 222M226 226L168 222'),
      front:
        lit(
          'M146 344Q124 250 142 176Q164 96 240 94Q316 96 338 176Q356 250 334 344L312 340Q328 262 314 214Q296 192 240 172Q184 192 166 214Q152 262 168 340Z',
          ['#7a646a', '#3a2e33', '#171114'],
          240,
          12,
        ) + lit('M144 184Q240 136 336 184V200Q240 154 144 200Z', GREEN, 240, 6),
    }),
  // The pale collar lies over the torso, and the dark opening over the collar; the strip down the
  // front starts at y 500, exactly at the tip of that opening. The red hand reaches down to y 570,
  // while its green cuff starts at 548 and is drawn later, so the cuff hides the lower 22 units
  // and the join. The ear studs sit 96 units to either side of x 240, the right one bright and the
  // left one dark, like the other pairs on this figure's right and left.
  Greta: () =>
    bust({
      skin: SKINS.pale,
      faceShape: 'oval',
      nose: 'm',
      neck: 14,
      pose: [0, 10, 4, 1.04],
      body:
        torso('strong', GREEN) +
        lit(cloud(240, 444, 132, 52, 15), ['#ffffff', '#d8cbb4', '#7c7262'], 240, 10) +
        shape('#3a3228', 'M206 440L240 500L280 440Q240 460 206 440Z') +
        shape('#1d4408', 'M234 500h12v100h-12z') +
        lit(
          'M334 570V500Q336 468 362 468Q390 468 390 500V514Q400 496 412 502Q420 512 408 532L390 556V570Z',
          ['#ff8a6a', '#cf3324', '#6a120c'],
          346,
          8,
          line('#fff0da', 4, 'M350 484L380 514M380 484L350 514'),
        ) +
        shape('#2f6a08', 'M318 548h100l-4 52h-92z') +
        shape('#a5e04a', 'M318 548h100v7H318z'),
      face:
        MOUTHS.lipsmile('#a83a34', '#e2685a') +
        circle('#ffc12e', 336, 316, 9) +
        circle('#9a6410', 144, 316, 9) +
        shield('ski', ['#f0ffb0', '#6fc21a', '#28600a'], { frame: '#e9edf0', strap: ['#459908', '#1d4408'] }) +
        shape('#f08a70', 'M286 308q20-6 26 6-8 14-28 8z', 'opacity=".7"'),
      front: lit(
        'M150 222Q140 150 160 124L176 132L184 98L206 112L226 80L246 104L274 82L284 108L312 100L314 130L332 138Q342 170 330 222L314 196Q240 172 166 196Z',
        ['#fffbe6', '#f0dc9c', '#9a8650'],
        'M60 60H240Q262 130 246 300H60Z',
        14,
      ),
    }),
  // The shirt is drawn whole and its left half then darkened with a shape that ends at the same x
  // 240. The chain ends at y 492 and is drawn before the pendant, whose origin is at 240 512 and
  // whose top reaches up to 478, so the end of the chain disappears behind it. The two buttons
  // come out at y 548 and 588. In the face the order is beard, open mouth, lip, moustache,
  // glasses: each lies on the one before. As nothing grows on top, front holds just the hair at
  // the temples, dark on the left and light on the right.
  Thabo: () =>
    bust({
      skin: SKINS.deep,
      faceShape: 'oval',
      nose: 'broad',
      bald: 1,
      lip: 224,
      pose: [0, 0, -2, 1],
      body:
        torso('reg', GREEN) +
        shape('#e9e2d2', 'M196 414L240 560L286 414Z') +
        shape('#8d877a', 'M196 414L240 560V414Z') +
        line('#1d4408', 10, 'M192 416L240 566') +
        line('#a5e04a', 10, 'M290 416L240 566') +
        shape('#0d2104', 'M236 560h9v40h-9z') +
        line('#c9d1d9', 4, 'M206 420L240 492L276 420') +
        at(
          240,
          512,
          lit('M-16 26L-12 8Q-22 4 -22 -4Q-8 -26 8 -26L12 -34L18 -24Q26 -4 16 26Z', ['#ffffff', '#d8dde2', '#7e8893'], null, 7) +
            shape('#23272f', 'M-20 26H22V34H-20Z'),
        ) +
        [540, 580].map((y) => circle('#ffc12e', 262, y + 8, 7)).join(''),
      face:
        lit(
          'M158 280L164 400Q240 424 316 400L322 280Q310 312 288 314Q262 300 240 308Q218 300 192 314Q170 312 158 280Z',
          ['#ffffff', '#c0c8d0', '#5c6570'],
          240,
          14,
          line('#8a939d', 4, 'M268 350V410M292 346V406'),
        ) +
        shape('#2a0f0c', 'M214 336Q244 334 272 332L270 340Q244 344 216 344Z') +
        shape('#a8564a', 'M224 342Q246 344 266 339Q256 350 240 350Z') +
        lit('M240 304Q272 300 292 320Q262 326 240 318Q218 326 188 320Q208 300 240 304Z', ['#ffffff', '#dfe4e9', '#7e8893'], 240, 0) +
        glasses('oval', ['#e6ffb0', '#5cb814', '#1d4408'], { w: 6, frame: '#c9d1d9', bridgeWidth: 5 }) +
        lit('M254 224Q280 208 312 226L308 232Q280 220 256 232Z', GREY_HAIR, null, 0) +
        shape('#5c6570', 'M226 224Q200 208 168 226L172 232Q200 220 224 232Z'),
      front: shape('#5c6570', 'M152 236Q138 190 156 158Q166 190 164 240Z') + shape('#dfe4e9', 'M328 236Q342 190 324 158Q314 190 316 240Z'),
    }),
  // The green lapel is written twice, once shaded and once flat and mirrored; keep both paths
  // equal, or the sides no longer match. Stick and golden knob come before the two hands, so that
  // the fingers close over them. The first hand takes each skin tone one step further along its
  // list: the indexes 0 1 2 3 become 1 2 3 3, and Math.min keeps the last from running off the
  // end. The bar in the eyeglass goes from y 220 to 300 but the glass only from 233 to 283, so it
  // is clipped with the same ring that fills the glass.
  Viggo: () =>
    bust({
      skin: SKINS.fair,
      faceShape: 'long',
      nose: 'hook',
      pose: [0, -8, 0, 1],
      lip: 224,
      chin: 396,
      back: lit(
        'M240 84Q120 80 118 220Q84 330 118 424Q150 410 160 440L240 400L322 440Q334 408 364 424Q398 330 362 220Q360 80 240 84Z',
        WHITE,
        'M40 40H240V500H40Z',
        20,
      ),
      body:
        torso('wide', BLACK) +
        pair('M240 600L298 396L396 430L360 520L300 600Z', BLACK, 12) +
        lit('M262 560L304 404L334 416L300 540L276 600H250Z', GREEN, null, 8) +
        mirrored(shape('#1d4408', 'M262 560L304 404L334 416L300 540L276 600H250Z')) +
        shape('#d8dde2', 'M204 420L240 480L278 420Z') +
        shape('#0f1115', 'M218 440l22 16 24-16 4 26-28-8-26 8z') +
        lit('M228 520H254V620H228Z', ['#c98a4a', '#7a4a1c', '#3a2008'], null, 6) +
        lit('M206 506Q240 470 276 506L270 524H212Z', GOLD, 236, 8) +
        fist(
          206,
          548,
          SKINS.fair.map((c, i) => SKINS.fair[Math.min(3, i + 1)]),
          14,
          0.9,
        ) +
        fist(268, 556, SKINS.fair, -12, 0.95),
      face:
        MOUTHS.frown() +
        shape('#0a0b0e', 'M150 214L330 196V208L150 230Z') +
        shape('#0a0b0e', 'M170 236Q198 226 226 240Q228 284 198 290Q170 284 170 236Z') +
        shape('#2c3038', 'M176 242Q198 234 220 244L218 256Q196 246 177 256Z') +
        `<circle cx="282" cy="258" r="28" fill="#0e1014" stroke="#ffc12e" stroke-width="6"/>` +
        clip(ring(282, 258, 25), shape('#1d4408', ring(282, 258, 25)) + shape('#a5e04a', 'M292 220H310L276 300H258Z')) +
        line('#ffc12e', 4, 'M306 272Q330 330 314 400') +
        lit('M250 226Q280 202 318 216L314 226Q284 218 254 236Z', WHITE, null, 0) +
        shape('#7e8893', 'M230 226Q200 202 162 216L166 226Q196 218 226 236Z') +
        line('#c4754c', 4, 'M290 308Q302 330 296 352') +
        line('#6b3226', 4, 'M188 308Q178 330 184 352'),
      front: lit(
        'M166 236Q140 130 240 88Q340 130 314 236Q316 170 280 150L240 172L206 148Q164 170 166 236Z',
        WHITE,
        'M40 40H240V500H40Z',
        14,
      ),
    }),
};
/**
 * The same form as tier4. The number 5 in the look-up names comes from the position of this set in
 * the list in items.mjs, not from anything here. Birdie and Regina have a head crop of their own
 * there; the other three use the default square, 296 wide from 92 108, so their faces have to stay
 * inside it.
 */
export const tier5 = {
  // The shirt is white with its left half greyed afterwards, then come the lapels and then the
  // cyan bow. The bow narrows to 8 units at x 240, and the knot from y 452 to 480 covers that
  // place, so it has to follow. The raised hand is layered from back to front: white sleeve, fist,
  // then the cyan piece that lies across it. The fist gets four tones like the skin lists that
  // other figures pass, which is why the last grey stands twice. The eyebrows come after the
  // glasses and remain visible above them.
  Elias: () =>
    bust({
      skin: SKINS.pale,
      faceShape: 'thin',
      nose: 's',
      bald: 1,
      pose: [0, -4, -3, 1],
      body:
        torso('slim', BLACK) +
        shape('#ffffff', 'M200 424L240 580L284 424L292 600H190Z') +
        shape('#98a0aa', 'M200 424L240 580V600H190Z') +
        pair('M250 600L292 418L338 448L312 494L326 506L282 600Z', BLACK, 10) +
        lit('M240 462L290 436V496L240 470L192 496V436Z', CYAN, 240, 8) +
        shape('#064d47', 'M228 452h26v28h-26z') +
        shape('#6ff0dc', 'M330 508l12-20 10 14 14-10 4 20z') +
        shape('#0aa896', 'M328 508l44 4-1 8-44-4z') +
        lit('M96 600Q92 540 110 520L160 530Q176 560 170 600Z', WHITE, 134, 10) +
        fist(134, 500, ['#ffffff', '#e4e8ec', '#a4adb7', '#a4adb7'], 8, 0.95) +
        lit('M120 440Q160 420 170 458L196 516Q170 512 152 524Q140 500 118 508Z', CYAN, 150, 8),
      face:
        MOUTHS.line() +
        glasses('square', ['#ffffff', '#7fd8cc', '#1e5c58'], { w: 7, two: 1, noarm: 1 }) +
        line('#4a2f14', 7, 'M256 224Q282 214 306 222M224 224Q198 214 174 222'),
      front:
        lit(
          'M168 240Q148 128 196 104Q256 70 310 112Q336 160 312 240L300 196Q270 196 206 148Q184 170 186 206L178 244Z',
          ['#d9a05a', '#7a4a20', '#3a210e'],
          'M60 60H222L206 150L190 300H60Z',
          12,
          line('#c98a46', 4, 'M214 128Q260 170 310 178M224 112Q270 148 318 156'),
        ) + line('#2a170a', 5, 'M206 150L216 96'),
    }),
  // The head covering is made of flat facets instead of shaded shapes. Two large halves meet at x
  // 240, and smaller facets are painted over them with shared corners such as 330 120, 302 186 and
  // 178 186. Move such a corner in every path that names it, or a gap or a step appears. The
  // darkest tone is the layer in back. The five bars on the chest stand on y 548, are 7 wide and
  // 11 apart; their heights come out as 26, 40, 52, 40 and 26, and the first two are darker.
  Noor: () =>
    bust({
      skin: SKINS.olive,
      faceShape: 'heart',
      nose: 's',
      ears: false,
      pose: [0, 0, 4, 1],
      back: shape(CYAN[3], 'M140 200L120 330L170 420H310L360 330L340 200Z'),
      body:
        torso('slim', BLACK) +
        pair('M240 600L262 452L330 396L350 452L300 600Z', BLACK, 12) +
        shape('#06110f', 'M170 416L240 560L310 416Z') +
        shape(CYAN[2], 'M162 390L240 380V548L196 470Z') +
        shape(CYAN[1], 'M318 390L240 380V548L290 470Z') +
        shape(CYAN[0], 'M318 390L290 470L262 506L276 420Z') +
        line('#6ff0dc', 4, 'M350 456L304 596') +
        [0, 1, 2, 3, 4]
          .map((i) => shape(i < 2 ? '#0aa896' : '#6ff0dc', `M${336 + i * 11} ${522 - [0, 14, 26, 14, 0][i]}h7V548h-7z`))
          .join(''),
      face:
        MOUTHS.pout('#7a2030', '#c24a58') +
        glasses('oval', ['#d6fff8', '#3c4a52', '#14191d'], { w: 7, frame: '#0e1014', y: -2 }) +
        line('#2a1a14', 6, 'M256 226Q284 212 310 222M224 226Q196 212 170 222'),
      front:
        shape(CYAN[2], 'M240 76L150 120L122 250L150 380L240 420L176 330L160 240L178 186L240 170Z') +
        shape(CYAN[1], 'M240 76L330 120L358 250L330 380L240 420L304 330L320 240L302 186L240 170Z') +
        shape(CYAN[0], 'M330 120L358 250L330 380L318 350L336 250Z') +
        shape(CYAN[3], 'M150 120L122 250L160 240L178 186Z') +
        shape('#3fd4c0', 'M240 76L330 120L302 186L272 128Z') +
        shape('#0c7f73', 'M240 76L272 128L302 186L240 170Z') +
        shape('#0a6a60', 'M240 76L196 150L178 186L240 170Z'),
    }),
  // The scarf is drawn in two places with the same white: the loose end in back, which runs off
  // the left edge at x -2, and the loop around the neck in body, over jacket and lapels. Change
  // the colour in both or it falls into two pieces. The hair is one outline, over the head at y 90
  // and back along the forehead at 190, so the face stays free. The goggles stand in front rather
  // than in face, after the hair and its parting, because their strap has to run over the hair.
  Rafael: () =>
    bust({
      skin: SKINS.tan,
      faceShape: 'oval',
      nose: 'm',
      pose: [0, 0, -4, 1],
      back: lit(
        'M190 420Q120 380 60 410Q30 440 -2 420Q10 470 50 480Q20 500 10 540Q70 540 110 500Q160 500 200 470Z',
        WHITE,
        'M-20 440Q100 470 200 440V560H-20Z',
        8,
      ),
      body:
        torso('reg', ['#b8763c', '#6a3c1a', '#331b0a']) +
        pair('M240 600L290 404L346 428L318 500L286 600Z', ['#ffe9c4', '#d4b384', '#6f5a3c'], 12) +
        lit(
          'M166 410Q240 470 314 404L330 450Q290 494 240 494Q180 490 152 452Z',
          WHITE,
          240,
          12,
          line('#9aa5b0', 4, 'M200 440Q240 476 300 436'),
        ) +
        at(372, 520, lit('M-34 -6L-8 -4L0 -16L8 -4L34 -6L12 10H-12Z', GOLD, null, 4), 1, 8),
      face: MOUTHS.smile() + shape('#ffe2c8', 'M272 306l7-2 8 44-7 2z') + line('#1d1410', 7, 'M250 214Q280 200 312 212'),
      front:
        lit(
          'M146 330Q120 230 148 160Q176 92 240 90Q304 92 332 160Q360 230 334 330L300 372Q324 300 316 226Q312 196 290 190H190Q168 196 164 226Q156 300 180 372Z',
          ['#c98446', '#7a4720', '#3a1f0c'],
          'M60 60H240V500H60Z',
          16,
        ) +
        line('#3a1f0c', 4, 'M240 92V188') +
        glasses('gog', ['#d6fff8', '#14b8a4', '#065a52'], { w: 13, frame: '#c9a04a', strap: ['#3a2a1c', '#1a120a'], two: 1 }) +
        circle('#ffc12e', 324, 320, 7),
    }),
  // The steering wheel and the hands have to lie over the body but under the front, so they are
  // put into the finished text of bust() by a replacement. It needs exactly the tag shown; if
  // bust() wrote that tag differently, nothing would be replaced and wheel and hands would be
  // missing without an error. The rim's arcs end at y 640, below the canvas. The dash pattern 0
  // 330 250 900 gives one highlight that starts 330 units along the arc. The beads hang in a
  // curve: y is 508 in the middle and about 489 at x 54 to either side.
  Birdie: () =>
    bust({
      skin: SKINS.pale,
      faceShape: 'round',
      nose: 'up',
      ears: false,
      pose: [0, 60, 0, 0.92],
      at: [0, 20, 0.92],
      back: lit(cloud(240, 196, 132, 122, 15), ['#ffffff', '#cdb8ea', '#6c5a8c'], 'M60 20H240V500H60Z', 14),
      body:
        torso('slim', ['#ffffff', '#e6dcec', '#847a90']) +
        pair('M240 520L280 446L330 470L300 516Z', CYAN, 8) +
        [-54, -38, -20, 0, 20, 38, 54].map((x) => circle(x < 0 ? '#a39c94' : '#fffaf0', 240 + x, 484 + 24 * Math.cos(x / 40), 10)).join(''),
      face:
        MOUTHS.lipsmile('#9a2a44', '#e0607a') +
        glasses('fly', ['#e2fffa', '#14b8a4', '#065a52'], { w: 9, frame: '#f2ead8', two: 1, noarm: 1 }) +
        [0, 1, 2].map((i) => circle('#ffffff', 330 - i * 4, 222 + i * 16, 3)).join('') +
        shape('#f59a9a', 'M290 318q20-4 24 8-10 12-26 6z', 'opacity=".7"'),
      front:
        lit(cloud(240, 166, 96, 50, 11), ['#ffffff', '#d8c6f2', '#7c6a9c'], 'M60 20H236V500H60Z', 12) +
        lit(cloud(262, 120, 60, 36, 8), ['#ffffff', '#e0d0f6', '#8c7aac'], 232, 10),
    }).replace(
      '<g id="front">',
      `<g id="wheel"><path fill="none" stroke="#0a0c10" stroke-width="34" d="M34 640A212 190 0 0 1 446 640"/><path fill="none" stroke="#2a313c" stroke-width="22" d="M34 640A212 190 0 0 1 446 640"/><path fill="none" stroke="#7d8c9b" stroke-width="7" stroke-dasharray="0 330 250 900" d="M42 640A204 182 0 0 1 438 640"/>${fist(
        112,
        500,
        SKINS.pale.map((c, i) => SKINS.pale[Math.min(3, i + 1)]),
        -40,
        0.72,
      )}${fist(368, 500, SKINS.pale, 40, 0.72)}</g><g id="front">`,
    ),
  // The mouth is recoloured by replacing a colour in the text of smirkL(); only the first
  // occurrence changes, and none if that drawing uses another colour. The lips follow, so they lie
  // on top. Both earrings come from one drawing around 0 0, placed at x 150 and 330; the second
  // number of each pair selects bright metal for the right and dark for the left. The spikes of
  // the hair go up to y -14 in their own coordinates, above the upper edge of the canvas, and her
  // head crop starts higher than the default, at y 40 instead of 108.
  Regina: () =>
    bust({
      skin: SKINS.pale,
      faceShape: 'heart',
      nose: 'hook',
      ears: false,
      pose: [0, 8, -5, 1],
      lip: 226,
      body:
        torso('reg', ['#ffffff', '#e6ebef', '#7e8893']) +
        shape('#0f1115', 'M196 414L240 560L286 414Z') +
        pair('M246 600L282 430L300 356L352 396L366 470L330 520L304 600Z', ['#ffffff', '#eef2f5', '#8a94a0'], 14) +
        lit('M224 486l16-14 18 14-18 26z', CYAN, 240, 4) +
        line('#c9d1d9', 4, 'M204 430L240 478L278 430'),
      face:
        MOUTHS.smirkL().replace('#2a0f0c', '#7a1a34') +
        shape('#c93a5c', 'M216 336Q232 326 241 332Q256 328 270 338Q256 350 242 350Q226 350 216 336Z') +
        glasses('cat', ['#d6fff8', '#0aa896', '#064d47'], { w: 8, frame: '#e9edf0', two: 1 }) +
        line('#5c6570', 6, 'M260 216Q290 198 324 204') +
        line('#3b424b', 6, 'M220 216Q190 198 156 204') +
        [
          [150, 0],
          [330, 1],
        ]
          .map(([x, r]) =>
            at(
              x,
              290,
              line(r ? '#ffc12e' : '#9a6410', 4, 'M0 0V20') +
                lit(
                  'M-5 14H5V70Q8 86 24 94V102H-24V94Q-8 86 -5 70Z',
                  r ? ['#ffffff', '#c9d1d9', '#5c6570'] : ['#9da9b5', '#6c7783', '#3a434d'],
                  null,
                  5,
                ),
            ),
          )
          .join(''),
      front: lit(
        'M150 250Q126 180 134 120L112 30L160 66L180 4L214 50L242 -14L272 50L308 4L322 66L370 30L346 120Q354 180 330 250Q326 206 300 192Q268 170 240 176Q212 170 180 192Q156 206 150 250Z',
        ['#ffffff', '#ccd4dc', '#69737f'],
        'M40 -40H240V400H40Z',
        14,
        line('#8f99a5', 5, 'M272 60Q290 120 300 190M310 40Q322 110 322 200M242 10V170') +
          line('#4b545f', 5, 'M210 60Q190 120 180 190M176 40Q160 110 158 200'),
      ),
    }),
};
/**
 * Whoever stands here is entered for all five tiers with one drawing: items.mjs makes the TIER_1
 * name the main one and the other four further names. Since the tier is 0 there, a new entry also
 * needs a colour in BACKGROUNDS, or its head is drawn without a ground.
 */
export const all = {
  // A closed helmet in front covers the whole head, so there are no features to draw in face. The
  // red stripe is laid on in full and its left half then darkened; it ends at y 180, just above
  // the visor, whose upper edge is at about 187 in the middle. The visor comes after the shell
  // because it sits on it, and its rivet last. The five slots at the chin are centred on x 200 to
  // 280, each 10 wide. The red sleeve precedes the fist, which again gets four tones.
  Duke: () =>
    bust({
      skin: SKINS.tan,
      raw: ' ',
      pose: [0, 6, 0, 1],
      body:
        torso('wide', ['#ffffff', '#eceff2', '#8a929d']) +
        shape('#0f1115', 'M200 420L240 560L280 420Z') +
        pair('M246 600L292 400L366 430L334 494L350 508L300 600Z', ['#ffffff', '#f4f6f8', '#98a1ac'], 12) +
        shape('#ba1010', 'M228 452h24l8 100-20 20-20-20z') +
        shape('#ff4a30', 'M242 452h10l8 100-18 18z') +
        lit('M300 600Q296 556 316 530L370 520Q400 560 396 600Z', ['#ff6a4a', '#cf1a14', '#5a0808'], 330, 12) +
        fist(336, 504, ['#ff6a4a', '#d81c14', '#7a0c0a', '#5a0808'], -12, 1.1),
      face: '',
      front:
        lit(
          'M138 250Q130 92 240 84Q352 92 342 250Q344 340 318 376Q284 402 240 402Q196 402 162 376Q136 340 138 250Z',
          ['#ffffff', '#c9d3dc', '#5b6875'],
          'M40 40H236Q262 150 240 500H40Z',
          18,
          shape('#ba1010', 'M222 60H258V180H222Z') +
            shape('#6a0a0a', 'M222 60H240V180H222Z') +
            line('#3a4552', 5, 'M160 352Q240 376 320 352') +
            [200, 220, 240, 260, 280].map((x) => shape('#1d232c', `M${x - 5} 376h10v18h-10z`)).join(''),
        ) +
        lit(
          'M150 206Q240 168 330 206Q342 270 318 320Q240 346 162 320Q138 270 150 206Z',
          ['#5f7fa0', '#141a22', '#07090c'],
          240,
          8,
          shape('#7fa0bf', 'M286 170H312L262 350H236Z') + shape('#4a6680', 'M322 170H330L280 350H272Z'),
        ) +
        circle('#8a929b', 334, 236, 10),
    }),
};
