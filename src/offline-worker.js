// Requests to the servers pass it by: until the whole application is stored, they would wait.
const SERVERS = /\/(api|gateway|storage)\//;

addEventListener('fetch', (event) => {
  if (SERVERS.test(new URL(event.request.url).pathname)) return event.stopImmediatePropagation();
  // Once a new version has come only in part, Angular's worker sends each page that opens to the network, as long as the
  // browser lets it live. Without a connection the page gets what is stored.
  const respondWith = event.respondWith.bind(event);
  event.respondWith = (answer) => respondWith(answer.then((reply) => orStored(reply, event.request.url)));
});

async function orStored(reply, url) {
  if (reply.status !== 504) return reply;
  const [address] = url.split(/[?#]/);
  return (await caches.match(address === registration.scope ? `${address}index.html` : url)) ?? reply;
}

importScripts('ngsw-worker.js');
