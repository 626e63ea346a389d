import type { Revision } from './revision-graph';

/** What was asked for, or why it isn't there. */
export interface Found {
  readonly ok?: Revision;
}

interface Results {
  readonly results: readonly { readonly docs: readonly Found[] }[];
}

/** The documents of a reply: a sync gateway sends each as a part of its own, a CouchDB all of them as one JSON text. */
export function documentsIn(reply: string): Revision[] {
  if (reply.startsWith('--')) return partsOf(reply);
  return (JSON.parse(reply) as Results).results.flatMap(({ docs }) => foundOnes(docs));
}

export function foundOnes(replies: readonly Found[]): Revision[] {
  return replies.flatMap(({ ok }) => ok ?? []);
}

/** A part has a head and, after an empty line, the document or an error. */
function partsOf(reply: string): Revision[] {
  const [boundary = ''] = reply.split('\r\n', 1);
  const parts = reply.split(boundary).slice(1, -1);
  return parts.flatMap((part) => {
    const start = part.indexOf('\r\n\r\n');
    return part.slice(0, start).includes('error=') ? [] : (JSON.parse(part.slice(start)) as Revision);
  });
}
