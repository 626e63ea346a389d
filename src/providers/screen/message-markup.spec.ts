import { escapeMarkup, messageMarkup } from './message-markup';

const shown = (message: string) => {
  const element = document.createElement('p');
  element.innerHTML = messageMarkup(message);
  return element;
};

it('renders line breaks and bold type of a message, and shows other markup as text', () => {
  const message = shown('You are about to <b>unassign</b> a user.<br/></br>Do you confirm? <img src=x onerror=y>');
  expect([...message.querySelectorAll('*')].map((element) => element.tagName)).toEqual(['B', 'BR', 'BR']);
  expect(message.textContent).toContain('<img src=x onerror=y>');
});

it('shows a value letter by letter', () => {
  const value = '<b>R&D</b> &lt;br/> <br/>';
  const message = shown(`User ${escapeMarkup(value)}`);
  expect(message.textContent).toBe(`User ${value}`);
  expect(message.childElementCount).toBe(0);
});
