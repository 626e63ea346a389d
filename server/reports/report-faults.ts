import { setTimeout } from 'node:timers/promises';
import type { Context, Hono } from 'hono';
import { HTTPException } from 'hono/http-exception';

/** What somebody may let happen to a request for a report: each with a text of its own. */
const FAULTS = {
  /** The server's reason. */
  refuse: (_: Context, reason: string): never => {
    throw new HTTPException(500, { message: reason });
  },
  /** Seconds until the report is made; devices wait 120. */
  delay: async (_: Context, seconds: string): Promise<undefined> => {
    await setTimeout(Number(seconds) * 1000, undefined, { ref: false });
    return undefined;
  },
  /** Any JSON text in place of the answer. */
  answer: (c: Context, body: string): Response => c.body(body, 200, { 'Content-Type': 'application/json' }),
};

type ReportFault = keyof typeof FAULTS;

/** Lets the reports of a test, or of a person who tries the application, fail as those of a real server may. */
export class ReportFaults {
  private readonly planned = new Map<number, readonly [ReportFault, string]>();
  private requests = 0;

  /** `turn` 1 is the next request. */
  plan(turn: number, fault: ReportFault, text: string): void {
    this.planned.set(this.requests + turn, [fault, text]);
  }

  /** The answer that somebody has planned for this request; none when the report is to be made. */
  async answerTo(c: Context): Promise<Response | undefined> {
    const fault = this.planned.get(++this.requests);
    return fault && FAULTS[fault[0]](c, fault[1]);
  }

  /** The same at the command line. */
  addTo(console: Hono): Hono {
    const usage = (url: string): string => `curl -u dora:vantor ${url}/1/refuse -d 'Java heap space'`;
    return console
      .get('/', (c) =>
        c.text(`To spoil the next request for a report: ${usage(c.req.url)}
2 in place of 1 spoils the one after it, and so on.
refuse REASON, delay SECONDS, answer JSON, for example '{"response":{"data":"null"}}'
`),
      )
      .post('/:turn{[1-9]\\d*}/:fault{refuse|delay|answer}', async (c) => {
        const { turn, fault } = c.req.param();
        this.plan(Number(turn), fault as ReportFault, await c.req.text());
        return c.text('Done.\n');
      });
  }
}
