/*
 * Starts the local platform from the command line, prints its address and closes it on an
 * interrupt or termination signal.
 */
import { parseArgs } from 'node:util';
import { startPlatform } from './';

async function main() {
  const { values } = parseArgs({
    options: {
      port: { type: 'string', default: '4100' },
      host: { type: 'string' },
      site: { type: 'string' },
    },
  });
  // Options arrive as text, hence `Number`. A host that isn't given stays undefined, so the
  // default of `startPlatform` applies.
  const { url, close } = await startPlatform({ ...values, port: Number(values.port) });
  console.log(`Local platform: ${url}`);
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, close);
}

main().catch(error => {
  console.error(error.message);
  process.exitCode = 1;
});
