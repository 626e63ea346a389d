// Requests to the servers pass it by: until the whole application is stored, they would wait.
const SERVERS = /\/(api|gateway|storage)\//;

addEventListener('fetch', (event) => {
  if (SERVERS.test(new URL(event.request.url).pathname)) event.stopImmediatePropagation();
});

importScripts('ngsw-worker.js');
