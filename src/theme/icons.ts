/** The application's own icons, drawn on the 512 grid of ionicons; register them like those: `addIcons({ 'zl-menu': zlMenu })`. */
const icon = (shapes: string): string =>
  `data:image/svg+xml;utf8,<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 512 512' class='ionicon'>${shapes}</svg>`;

export const zlMenu = icon(
  "<path class='ionicon-fill-none ionicon-stroke-width' stroke-linecap='round' d='M80 144h352M80 256h352M80 368h224'/>",
);

// The login screen's: ionicons come in one piece with those of all other pages, which would be part of the first load.
export const person = icon(
  "<circle class='ionicon-fill-none ionicon-stroke-width' cx='256' cy='152' r='88'/><path class='ionicon-fill-none ionicon-stroke-width' stroke-linejoin='round' d='M72 448c0-92 80-144 184-144s184 52 184 144z'/>",
);
export const padlock = icon(
  "<rect class='ionicon-fill-none ionicon-stroke-width' x='96' y='216' width='320' height='248' rx='40'/><path class='ionicon-fill-none ionicon-stroke-width' d='M168 216v-72a88 88 0 0 1 176 0v72'/>",
);
