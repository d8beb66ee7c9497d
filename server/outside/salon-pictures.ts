// The sample salon's pictures, as SVG: every test server seeds them, and these take no time to draw.

const svg = (width: number, height: number, ...shapes: string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${shapes.join('')}</svg>`

/**
 * Joins the drawings into one string, so a repeated shape can be passed on wherever a single one
 * is expected.
 */
const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, i) => draw(i)).join('')

/** Defines the fill `url(#id)`, from top to bottom. */
const fade = (id: string, from: string, to: string) =>
  `<linearGradient id="${id}" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`

const box = (x: number, y: number, width: number, height: number, fill: string, radius = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${radius}" fill="${fill}"/>`

const oval = (x: number, y: number, radiusX: number, radiusY: number, fill: string) =>
  `<ellipse cx="${x}" cy="${y}" rx="${radiusX}" ry="${radiusY}" fill="${fill}"/>`

const shape = (d: string, fill: string) => `<path d="${d}" fill="${fill}"/>`

const line = (d: string, color: string, width: number) =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round"/>`

/**
 * SVG applies these from right to left: the shapes are scaled, then turned, then moved. Shapes
 * meant for it are therefore drawn around 0,0, which lands on x,y.
 */
const placed = (x: number, y: number, turn: number, scale: number, ...shapes: string[]) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${shapes.join('')}</g>`

/**
 * x,y is the top left corner. The top is a half circle as wide as the arch, so the height must be
 * at least half the width: 300 wide from y 200 has its straight sides begin at 350.
 */
const arch = (x: number, y: number, width: number, height: number, fill: string) =>
  shape(`M${x} ${y + height}V${y + width / 2}a${width / 2} ${width / 2} 0 0 1 ${width} 0V${y + height}z`, fill)

/**
 * Grows upwards from its foot at 0,0 to a tip at -190, so a turn swings it around the foot.
 */
const leaf = (fill: string) => shape('M0 0C-46-50-40-130 0-190C40-130 46-50 0 0z', fill) + line('M0-8V-160', '#fff4', 3)

/**
 * Seven leaves fan out from -63 to 63 degrees, scaled 1.5 in the middle and 0.99 at the ends. They
 * share a foot at -110, inside the pot, which is drawn after them and hides it.
 */
const plant = (x: number, y: number, scale: number) =>
  placed(
    x,
    y,
    0,
    scale,
    times(7, (i) => placed(0, -110, (i - 3) * 21, 1.5 - Math.abs(i - 3) * 0.17, leaf(i % 2 ? '#5f8463' : '#3f6650'))),
    shape('M-70-130H70L52 0H-52z', '#b9654a'),
    box(-78, -142, 156, 26, '#cc7a5c', 8),
  )

/**
 * y is the surface on which the bottle stands; everything but its shadow rises from there, to 310
 * units before scaling.
 */
const bottle = (x: number, y: number, scale: number, fill: string, cap = '#33262a') =>
  placed(
    x,
    y,
    0,
    scale,
    oval(8, 0, 78, 12, '#0002'),
    box(-62, -150, 124, 150, fill, 34),
    box(-44, -128, 14, 96, '#fff6', 7),
    box(-22, -168, 44, 22, '#d9b46a', 4),
    box(-26, -310, 52, 146, cap, 12),
  )

/**
 * One mirror with its lamp, bottles and chair, centred on x. Heights are those of the room, so it
 * cannot be moved up or down by x alone. The mirror needs the fill "glass", which room defines.
 */
const station = (x: number) =>
  placed(
    x,
    0,
    0,
    1,
    arch(-162, 188, 324, 472, '#c9a05c'),
    arch(-150, 200, 300, 448, 'url(#glass)'),
    shape('M-150 560L110 250l22 30L-150 616z', '#fff5'),
    line('M0 0V84', '#6b4a3a', 4),
    oval(0, 132, 86, 86, '#fff3d655'),
    oval(0, 124, 40, 40, '#fff8e6'),
    bottle(-128, 690, 0.26, '#a9475b'),
    bottle(132, 690, 0.3, '#f4e6d4'),
    oval(0, 1046, 150, 20, '#0002'),
    box(-12, 920, 24, 116, '#b98f4e'),
    oval(0, 1036, 104, 14, '#c9a05c'),
    box(-112, 700, 224, 200, '#7d3446', 64),
    times(3, (i) => line(`M${(i - 1) * 50} 730V860`, '#0002', 4)),
    box(-146, 846, 292, 84, '#934155', 38),
  )

/**
 * Painted from back to front: wall, panelling, floor, shelf, stations, plants, and a pale beam of
 * light over all. The shelf's top at 688 carries the stations' bottles, which stand at 690, so
 * these two heights must change together.
 */
const room = () =>
  svg(
    1600,
    1100,
    fade('wall', '#f3dccb', '#e2b9a4') + fade('glass', '#f4f6f2', '#bccfcb') + fade('floor', '#b08466', '#8a6049'),
    box(0, 0, 1600, 1100, 'url(#wall)'),
    box(0, 706, 1600, 230, '#cf9c86'),
    times(54, (i) => box(i * 30, 706, 3, 230, '#0001')),
    box(0, 930, 1600, 170, 'url(#floor)'),
    box(170, 688, 1260, 24, '#fbf3e8', 8),
    ...[380, 800, 1220].map(station),
    plant(70, 1050, 1.15),
    plant(1530, 1050, 1),
    shape('M0 0H420L1100 1100H520L0 300z', '#ffffff14'),
  )

/**
 * Gives each gallery picture the same size and a ground of two colours. The id "ground" is taken
 * here, so fades among the shapes need other ids.
 */
const portrait = (from: string, to: string, ...shapes: string[]) =>
  svg(900, 1200, fade('ground', from, to), box(0, 0, 900, 1200, 'url(#ground)'), ...shapes)

/**
 * A strand from the crown at 450,190 down to y 1020. The two later curves are relative, so a
 * negative sway carries the tip further left: x 258 with sway -32 ends near 231.
 */
const wave = (x: number, sway: number) =>
  `M450 190C${x} 200 ${x - sway} 380 ${x} 520s${sway + 44} 150 ${sway / 2} 260s${sway + 30} 150 ${sway / 3} 240`

/**
 * The strands run from x 258 to 626 and sway from -32 to 32, so they part around the middle one.
 * Odd strands are light, even ones dark; the wide ones, 1, 5, 9 and 13, are all light.
 */
const hair = () =>
  portrait(
    '#e9d5c6',
    '#caa48f',
    fade('hair', '#3a2018', '#a8683c') + fade('light', '#6e4128', '#f0c88c'),
    oval(450, 470, 370, 370, '#fff4'),
    shape('M70 1200C80 900 220 800 450 800S820 900 830 1200z', '#f8f1e8'),
    shape(
      'M450 170C270 170 220 330 232 500C160 640 250 720 190 860C170 1010 300 1080 450 1070C600 1080 730 1010 710 860C650 720 740 640 668 500C680 330 630 170 450 170z',
      'url(#hair)',
    ),
    times(17, (i) => line(wave(258 + i * 23, (i - 8) * 4), i % 2 ? 'url(#light)' : '#2c171044', i % 4 === 1 ? 11 : 5)),
  )

/**
 * The middle bottle stands at 800, just inside the block whose top is at 790. The front two come
 * later and lower, so they look nearer.
 */
const polish = () =>
  portrait(
    '#f7dfe0',
    '#eab9bd',
    arch(130, 170, 640, 760, '#fdf1ee'),
    placed(720, 800, 18, 2, leaf('#7c9a7a')),
    box(0, 900, 900, 300, '#d9969d'),
    box(290, 790, 320, 190, '#fbe9e4', 10),
    bottle(450, 800, 1.45, '#a3243f'),
    bottle(200, 1060, 1.2, '#e98b7d'),
    bottle(700, 1090, 1.25, '#6f3a5d'),
  )

/**
 * Half a pair of scissors, with its pivot at 0,0. The sign of the turn also picks the metal's
 * shade. The handle's arc ends one unit beside its start, because an SVG arc between two equal
 * points draws nothing.
 */
const blade = (turn: number) =>
  placed(
    0,
    0,
    turn,
    1,
    shape('M-20 40C-26-120-14-300 0-400C14-300 26-120 20 40L10 190H-10z', turn < 0 ? '#e8cf94' : '#cfa85c'),
    line('M0 190a58 70 0 1 0 1 0', '#d9b46a', 20),
  )

/**
 * The comb's teeth reach 16 units into its spine, so their round ends leave no gap; the last ends
 * at 641 of 660. The oval drawn last covers the pivot where the blades cross.
 */
const tools = () =>
  portrait(
    '#2f5a52',
    '#173730',
    oval(450, 600, 390, 390, '#ffffff12'),
    placed(
      660,
      300,
      12,
      1,
      box(0, 0, 50, 660, '#f4e6d4', 22),
      times(26, (i) => box(-84, 14 + i * 24.6, 100, 12, '#f4e6d4', 6)),
    ),
    placed(320, 620, -10, 1.1, blade(-15), blade(15), oval(0, 0, 15, 15, '#7a5a26')),
  )

/**
 * The stem runs from 450,860 to the flower. x serves as the angle too, which turns each blossom
 * differently. Seven petals at 51.4 degrees make a full circle, and the centre covers their inner
 * ends.
 */
const blossom = (x: number, y: number, scale: number, fill: string) =>
  line(`M450 860Q${(x + 450) / 2} ${y + 260} ${x} ${y}`, '#55704f', 8) +
  placed(
    x,
    y,
    x,
    scale,
    times(7, (i) => placed(0, 0, i * 51.4, 1, oval(0, -52, 34, 54, fill))),
    oval(0, 0, 26, 26, '#e0a83e'),
  )

/**
 * The vase comes after leaves and stems and hides where they start, at y 800 and 860. Its rim is
 * at 740, so moving it means moving those points as well.
 */
const flowers = () =>
  portrait(
    '#f4e7cf',
    '#e4c99c',
    box(0, 1020, 900, 180, '#b98a5e'),
    ...[-52, -24, 30, 56].map((turn) => placed(450, 800, turn, 1.7, leaf('#6f8f66'))),
    blossom(250, 400, 1.1, '#d9788a') + blossom(660, 420, 1, '#fdf6ee') + blossom(470, 260, 1.25, '#a9475b'),
    blossom(450, 540, 0.85, '#f0b0a4'),
    oval(470, 1090, 190, 22, '#0002'),
    shape(
      'M392 740H508C500 830 620 860 610 970C604 1050 550 1090 450 1090S296 1050 290 970C280 860 400 830 392 740z',
      '#27606a',
    ),
    line('M336 950C340 910 364 886 388 864', '#fff5', 14),
  )

/**
 * Within each sum the later shape lies on top: shine and label over the bottle, lid over the jar.
 * The lid is 10 units wider than the jar on both sides.
 */
const care = () =>
  portrait(
    '#e3ebe2',
    '#b9cdbd',
    oval(560, 430, 290, 290, '#f8f4ea'),
    ...[-30, -4, 22].map((turn) => placed(200, 900, turn, 2.6, leaf(turn === -4 ? '#4f7860' : '#739880'))),
    box(0, 900, 900, 300, '#efe6d8'),
    oval(560, 1000, 260, 30, '#0001'),
    box(470, 520, 220, 470, '#b5702f', 44) + box(496, 560, 20, 380, '#fff4', 10) + box(470, 700, 220, 170, '#fbf6ec'),
    box(530, 440, 100, 90, '#d9b46a', 8) + box(550, 310, 60, 140, '#33262a', 30),
    line('M530 765h100M550 805h60', '#8a6049', 8),
    oval(330, 1090, 190, 22, '#0001') + box(170, 940, 300, 150, '#fffdf8', 36) + box(160, 884, 320, 72, '#c9a05c', 16),
  )

/**
 * The order counts: logo takes the first colour for the moon and the second for the leaves.
 */
export const LOGO_COLORS = ['#8c3049', '#d9a441']

/** A crescent moon with a sprig, on a clear ground. */
const logo = ([berry = '', gold = ''] = LOGO_COLORS) =>
  svg(
    512,
    512,
    shape('M300 60A200 200 0 1 0 440 340A165 165 0 0 1 300 60z', berry),
    ...[-8, 34, 76].map((turn) => placed(300, 270, turn, turn === 34 ? 1 : 0.76, leaf(gold))),
  )

/**
 * Draws all the pictures anew on each call; nothing is kept between calls.
 */
export const salonPictures = () => ({
  hero: room(),
  logo: logo(),
  gallery: [hair(), polish(), tools(), flowers(), care()],
})
