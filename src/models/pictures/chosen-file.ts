/** A picture or PDF file that the user has chosen and that no document describes yet. */
export class ChosenFile {
  /**
   * The file is stored under its name. In a browser `content` is what is to be uploaded; on a phone the files lie in the
   * device's folders already.
   */
  constructor(
    readonly name: string,
    readonly content?: Blob,
    readonly thumbnail?: Blob,
  ) {}

  /** The same file for another record: it travels once, but each record gets a document of its own. */
  copy(): ChosenFile {
    return new ChosenFile(this.name, this.content, this.thumbnail);
  }
}

/** What a picture or PDF field of a form holds: the id of a stored document, a chosen file, or "" for nothing. */
export type FileEntry = string | ChosenFile;
