/** A document without the fields by which its revisions are told apart. */
export type Content = { _id: string } & Record<string, unknown>;

/** A record with its defaults, the given fields, and what a device's store adds to every document. */
export function document<T extends { type: string }>(
  Model: new () => T,
  id: string,
  channel: string,
  fields: Partial<T> & { cdt?: string },
): Content {
  const record: Record<string, unknown> = { ...new Model(), ...fields, _id: id, uid: id, channels: channel };
  delete record['_rev'];
  return record as Content;
}
