/** Icons tell those who point at them what they are called, as they tell those who don't see them. */
export function nameIconsUnderMouse(): void {
  // Not only when the mouse comes: a pressed button may do something else from then on.
  document.addEventListener('pointermove', (event) => {
    if (event.pointerType !== 'mouse') return;
    const parts = event.composedPath().filter((part) => part instanceof HTMLElement);
    const button = parts.find(({ ariaLabel, tagName }) => ariaLabel && tagName === 'BUTTON');
    // Some explain themselves already.
    if (button && parts.every((part) => part === button || !part.title)) button.title = button.ariaLabel ?? '';
  });
}
