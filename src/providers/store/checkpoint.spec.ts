import { Checkpoint } from './checkpoint';
import type { Gateway } from './gateway';
import { StoreEngine } from './store-engine';

describe('Checkpoint', () => {
  afterEach(() => vi.useRealTimers());

  it.each([
    { name: 'tells the server what was reached', time: 1000, notes: 1 },
    {
      name: 'leaves that when the phone has slept: the server may have been restored since',
      time: 3_600_000,
      notes: 0,
    },
  ])('$name', async ({ time, notes }) => {
    vi.useFakeTimers({ toFake: ['Date'] });
    const gateway = { name: 'emil', writeNote: vi.fn(async () => '0-1') };
    const store = new StoreEngine(`checkpoint-${time}`);
    const checkpoint = await Checkpoint.read(store, gateway as object as Gateway, 'offered', 0);
    const put = vi.spyOn(store, 'put').mockImplementation(async () => {
      vi.setSystemTime(Date.now() + time);
      return { ok: true, id: '', rev: '' };
    });
    checkpoint.save(1);
    await checkpoint.written;
    expect(put).toHaveBeenCalledOnce();
    expect(gateway.writeNote).toHaveBeenCalledTimes(notes);
  });
});
