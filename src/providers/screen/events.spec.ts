import { Events } from './events';

describe('Events', () => {
  it('reaches listeners until they leave or the event is cleared', () => {
    const events = new Events();
    const heard: string[] = [];
    const leave = events.subscribe('syncdata', (ship) => heard.push(`a ${ship}`));
    events.subscribe('syncdata', (ship) => heard.push(`b ${ship}`));
    events.publish('syncdata', '1');
    leave();
    events.publish('syncdata', '2');
    events.clear('syncdata');
    events.publish('syncdata', '3');
    expect(heard).toEqual(['a 1', 'b 1', 'b 2']);
  });
});
