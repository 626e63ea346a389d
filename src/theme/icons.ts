/** The application's own icons, drawn on the 512 grid of ionicons; register them like those: `addIcons({ 'zl-menu': zlMenu })`. */
const icon = (shapes: string): string =>
  `data:image/svg+xml;utf8,<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 512 512' class='ionicon'>${shapes}</svg>`;

export const zlMenu = icon(
  "<path class='ionicon-fill-none ionicon-stroke-width' stroke-linecap='round' d='M80 144h352M80 256h352M80 368h224'/>",
);
