/** What every document in the store carries, whatever its type. */
export interface DocumentEnvelope {
  _id: string;
  /** Every write has to name the current revision. */
  _rev: string;
  /** Repeats `_id`. */
  uid: string;
  type: string;
  /** When the document was created: "yyyy-MM-dd HH:mm:ss" in local time. */
  cdt: string;
  /** When it was last changed; absent until then. */
  mdt?: string;
  /**
   * By field, when it was last changed, in milliseconds since 1970 and never before an earlier change: of two changes
   * made apart it tells the later one, whatever clocks and time zones say.
   */
  changed_at?: Readonly<Record<string, number>>;
  /** The one channel in which the document travels: it decides who receives it. */
  channels: string;
}

/** A record that has yet to be stored: the store fills in what is missing or empty. */
export type NewDocument = Partial<DocumentEnvelope> & Pick<DocumentEnvelope, 'type'>;

/** A record as the store hands it out. */
export type Stored<T> = T & DocumentEnvelope;
