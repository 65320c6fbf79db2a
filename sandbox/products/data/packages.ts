/** SVG drawing of a package, 240 × 240. */
interface Package {
  /** Path of the outline. */
  body: string;
  /** Lids, caps and folds, drawn over the body. */
  parts?: string;
  /** Position of the label. */
  label: [middle: number, width: number, top: number];
  /** Size of the icon on the label. */
  icon: number;
}

/**
 * A complete fill attribute, to be inserted inside a tag of the parts markup. These three
 * constants have to stand above the table, since its template strings read them as soon as the
 * module loads. Eight packages share this color for caps and lids, while the wine capsule, the can
 * and the roll bring their own fills.
 */
const LID = 'fill="#cfc8ba"';
/**
 * Black at 16 percent opacity shades whatever color lies below, so the side of the box stays a
 * darker tone of its body in any color.
 */
const DARK = 'fill="#000" fill-opacity=".16"';
/**
 * The counterpart for folds, seams and highlights: white at 28 percent lets the color of the body
 * show through.
 */
const LIGHT = 'fill="#fff" fill-opacity=".28"';

/**
 * The keys are the words that product lines put before their icon, such as tray or pouch, so
 * renaming one means changing those lines too. A body is bare path data without a color, whereas
 * parts holds finished SVG elements. The label is centered on its first number: for the box, 114
 * with width 100 covers 64 to 164, which stays on the front face between 58 and 170 and clear of
 * the shaded side. The icon is narrower than the label in every entry; keep that when adding one.
 * Capital path commands are absolute, so moving an outline takes more than changing its start.
 */
export const packages: Record<string, Package> = {
  bag: {
    body: 'M62 36h116l8 10-5 8c7 44 7 92 0 136l5 8-8 10H62l-8-10 5-8c-7-44-7-92 0-136l-5-8z',
    parts: `<path d="M57 46h126l-2 8H59zM59 190h122l2 8H57z" ${LIGHT}/>`,
    label: [120, 108, 66],
    icon: 74,
  },
  pouch: {
    body: 'M66 38h108q6 0 6 6c-2 40 2 90 8 150q0 12-12 12H64q-12 0-12-12c6-60 10-110 8-150q0-6 6-6z',
    parts: `<path d="M60 52h120v5H60z" ${DARK}/><path d="M104 43h32v5h-32z" ${LIGHT}/>`,
    label: [120, 106, 66],
    icon: 72,
  },
  box: {
    body: 'M58 34h112l16-10v168l-16 14H58z',
    parts: `<path d="M170 34l16-10v168l-16 14z" ${DARK}/>`,
    label: [114, 100, 46],
    icon: 78,
  },
  carton: {
    body: 'M72 66l14-26h68l14 26v140H72z',
    parts: `<path d="M84 26h72v16H84z" ${LID}/><path d="M72 66l14-26h68l14 26z" ${LIGHT}/>`,
    label: [120, 86, 76],
    icon: 66,
  },
  bottle: {
    body: 'M106 44h28v22c0 14 28 20 28 46v82q0 12-12 12H90q-12 0-12-12v-82c0-26 28-32 28-46z',
    parts: `<rect x="103" y="26" width="34" height="20" rx="4" ${LID}/>`,
    label: [120, 78, 108],
    icon: 52,
  },
  wine: {
    body: 'M108 22h24v56c0 18 24 20 24 48v70q0 10-10 10H94q-10 0-10-10v-70c0-28 24-30 24-48z',
    parts: `<path d="M107 20h26v34h-26z" fill="#7d1f2d"/>`,
    label: [120, 66, 122],
    icon: 44,
  },
  jug: {
    body: 'M98 46h32l26 34q16 8 16 26v88q0 12-12 12H78q-12 0-12-12v-92q0-14 10-24zM146 96q12 0 12 14v26q0 10-8 10t-8-10v-30q0-10 4-10z',
    parts: `<rect x="96" y="28" width="36" height="20" rx="4" ${LID}/>`,
    label: [108, 78, 104],
    icon: 54,
  },
  jar: {
    body: 'M72 62q0-8 8-8h80q8 0 8 8l6 18v112q0 14-14 14H80q-14 0-14-14V80z',
    parts: `<rect x="74" y="32" width="92" height="26" rx="5" ${LID}/>`,
    label: [120, 92, 78],
    icon: 66,
  },
  can: {
    body: 'M70 48c0-16 100-16 100 0v146c0 16-100 16-100 0z',
    parts: `<ellipse cx="120" cy="48" rx="50" ry="11" fill="#d9dde1"/><ellipse cx="120" cy="48" rx="41" ry="8" fill="#b9c0c6"/>`,
    label: [120, 90, 68],
    icon: 72,
  },
  tub: {
    body: 'M56 78h128l-14 118q-1 10-12 10H82q-11 0-12-10z',
    parts: `<path d="M50 62q0-8 8-8h124q8 0 8 8v16H50z" ${LID}/>`,
    label: [120, 100, 86],
    icon: 64,
  },
  tray: {
    body: 'M34 70h172l-14 112q-2 14-16 14H64q-14 0-16-14z',
    parts: `<path d="M28 60h184v12H28z" ${LID}/>`,
    label: [120, 136, 80],
    icon: 68,
  },
  loaf: {
    body: 'M40 84c0-30 40-34 80-34s80 4 80 34v102q0 14-14 14H54q-14 0-14-14z',
    parts: `<path d="M96 34h48l-8 18h-32z" ${LIGHT}/>`,
    label: [120, 128, 70],
    icon: 76,
  },
  pack: {
    body: 'M40 72q0-8 8-8h144q8 0 8 8v126q0 8-8 8H48q-8 0-8-8z',
    parts: `<path d="M40 78h160v5H40zM40 188h160v5H40z" ${LIGHT}/>`,
    label: [120, 140, 86],
    icon: 62,
  },
  tube: {
    body: 'M82 34h76q6 0 6 7l-8 133H84L76 41q0-7 6-7z',
    parts: `<rect x="92" y="174" width="56" height="32" rx="5" ${LID}/>`,
    label: [120, 72, 46],
    icon: 58,
  },
  roll: {
    body: 'M48 54q0-8 8-8h128q8 0 8 8v136q0 10-10 10H58q-10 0-10-10z',
    parts: `<ellipse cx="84" cy="46" rx="36" ry="12" fill="#fff"/><ellipse cx="156" cy="46" rx="36" ry="12" fill="#fff"/><ellipse cx="84" cy="46" rx="11" ry="4" fill="#cfc6b8"/><ellipse cx="156" cy="46" rx="11" ry="4" fill="#cfc6b8"/>`,
    label: [120, 126, 74],
    icon: 74,
  },
  spray: {
    body: 'M106 62h34c2 22 24 30 24 56v76q0 12-12 12H94q-12 0-12-12v-76c0-26 22-34 24-56z',
    parts: `<path d="M82 30h66l8 14v20h-54V50H82z" ${LID}/>`,
    label: [123, 74, 112],
    icon: 52,
  },
};
