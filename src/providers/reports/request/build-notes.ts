/** What the tables of one report notice beside their rows. */
export class BuildNotes {
  /** A row shown, or looked at, has no result yet. */
  isPending = false;
  private readonly photos = new Map<string, readonly string[]>();

  /** The lines tell which photo it is; several rows may show the same one. */
  addMissingPhoto(lines: readonly string[]): void {
    this.photos.set(lines.join('\n'), lines);
  }

  get missingPhotos(): (readonly string[])[] {
    return [...this.photos.values()];
  }
}
