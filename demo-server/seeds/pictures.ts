/** Drawings that stand in for product photos: a piece of cloth, or an article in its colour. */

const LIGHT = 'fill="#fff" opacity=".22"'
/**
 * Black at a fifth of its strength darkens whatever lies beneath, so one drawing works in any
 * colour. It has to come after the shape it shades, as later elements are painted on top.
 */
const SHADE = 'fill="#000" opacity=".2"'
/**
 * Sets both fill and stroke itself, so handles and wheels stay grey and hollow whatever colour the
 * article has.
 */
const METAL = 'fill="none" stroke="#5d6675" stroke-width="7" stroke-linejoin="round"'

/** Each on a 240 × 240 sheet; what has no fill of its own takes the article's colour. */
const articles: Record<string, string> = {
  suitcase: `<path d="M100 72V30h40v42" ${METAL}/><path d="M90 198v14m60-14v14" ${METAL}/>
    <rect x="68" y="66" width="104" height="136" rx="18"/>
    <path d="M90 84h7v100h-7zm26 0h7v100h-7zm26 0h7v100h-7z" ${LIGHT}/>`,
  backpack: `<path d="M102 54V36h36v18" ${METAL}/>
    <path d="M60 100q0-50 60-50t60 50v90q0 18-18 18H78q-18 0-18-18z"/>
    <rect x="80" y="130" width="80" height="60" rx="10" ${SHADE}/>
    <path d="M88 146h64v5H88zm-4-52h72v5H84z" ${LIGHT}/>`,
  tote: `<path d="M92 100q0-62 28-62t28 62" ${METAL}/><path d="M46 94h148l-14 112H60z"/>
    <path d="M86 94h12v50H86zm56 0h12v50h-12z" ${SHADE}/>`,
  flask: `<rect x="90" y="30" width="60" height="40" rx="10" fill="#8b93a1"/>
    <rect x="84" y="62" width="72" height="148" rx="14"/><path d="M96 78h9v116h-9z" ${LIGHT}/>`,
  bottle: `<rect x="88" y="32" width="40" height="30" rx="5" fill="#8b93a1"/>
    <path d="M86 58h44l44 52v84q0 14-14 14H82q-14 0-14-14V92z"/>
    <rect x="86" y="122" width="70" height="60" rx="12" fill="#fff" opacity=".8"/>`,
  box: `<path d="M50 92h140l-10 100H60z"/><rect x="40" y="66" width="160" height="28" rx="8"/>
    <path d="M50 94h140l-1 8H51z" ${SHADE}/><rect x="98" y="120" width="44" height="14" rx="7" ${SHADE}/>`,
  tissues: `<path d="m96 110-12-56 38 14 34-20-10 62z" fill="#fff" stroke="#cfd4dc" stroke-width="3"/>
    <rect x="38" y="104" width="164" height="84" rx="14"/><path d="M38 148h164v16H38z" ${LIGHT}/>`,
  reel: `<circle cx="114" cy="116" r="74"/><path d="M114 168h98v22h-98z"/>
    <path d="M114 58a58 58 0 1 0 .1 0zm0 16a42 42 0 1 0 .1 0z" fill="none" stroke="#fff" stroke-width="3" opacity=".25"/>
    <circle cx="114" cy="116" r="24" fill="#eef1f5"/>`,
  zip: `<rect x="86" y="26" width="68" height="188" rx="6"/>
    <path d="M120 32v178" stroke="#dfe3e9" stroke-width="18" stroke-dasharray="6 5"/>
    <path d="M104 66h32v28l-8 8v44h-16v-44l-8-8z" fill="#5d6675"/>`,
  buckle: `<path d="M14 100h212v40H14z" fill="#5d6675"/><rect x="58" y="78" width="124" height="84" rx="20"/>
    <path d="M72 98h9v44h-9zm87 0h9v44h-9zm-41-20h4v84h-4z" ${SHADE}/>`,
}

/**
 * The first full-size path has no fill and so takes the picture's colour; the second lays a
 * diagonal weave over it, a stripe of 3 in every 8 units. The folds are blurred strokes, light
 * ones first and then dark ones shifted by about 24 units, so that a shadow runs beside each light
 * edge. The pattern and the filter are found by their ids, which must match the references.
 */
const cloth = `<pattern id="weave" width="8" height="8" patternUnits="userSpaceOnUse" patternTransform="rotate(45)">
    <path d="M0 0h8v3H0z" fill="#fff" opacity=".1"/></pattern>
  <filter id="soft"><feGaussianBlur stdDeviation="7"/></filter>
  <path d="M0 0h240v240H0z"/><path d="M0 0h240v240H0z" fill="url(#weave)"/>
  <g fill="none" filter="url(#soft)" stroke-width="18">
    <path d="M-20 110Q70 90 120-20M-20 210Q150 170 220-20M90 260q130-50 170-170" stroke="#fff" opacity=".24"/>
    <path d="M-20 134Q90 110 144-20M-20 236Q172 190 244-20M124 260q106-46 136-130" stroke="#000" opacity=".2"/>
  </g>`

/**
 * `hex` comes without its number sign, which is added below. The fill sits on the root element,
 * from where shapes without a fill of their own inherit it.
 */
export function productPicture(hex: string, shape = '') {
  // A shape that has no drawing gives undefined here, and the picture falls back to cloth.
  const article = articles[shape]
  // An article stands on a pale sheet with its own fill, which would otherwise take the article's
  // colour and hide its outline. Cloth covers the whole sheet and needs no background.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="240" height="240" viewBox="0 0 240 240" fill="#${hex}">
  ${article ? `<path d="M0 0h240v240H0z" fill="#eef1f5"/>${article}` : cloth}</svg>`
}
