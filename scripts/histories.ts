/**
 * How many random histories a test plays. They are always the same ones, so that only a change of the code can
 * make the test fail. `HISTORIES=20000 npm run unit -- histories` plays as many new ones.
 */
export function histories(usual: number): { numRuns: number; seed?: number } {
  const { HISTORIES } = process.env;
  return HISTORIES ? { numRuns: Number(HISTORIES) } : { numRuns: usual, seed: 1 };
}
