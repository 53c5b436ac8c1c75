import { expect, test } from 'vitest';
import { fileName } from './fileName';

test.each([
  ['Price list 2026.xlsx', 'Price list 2026.xlsx'],
  ['../../etc/passwd', 'etc passwd'],
  ['..\\C:\\run.bat', 'C run.bat'],
  ['..%2Fetc#1', '2Fetc 1'],
  ['.hidden', 'hidden'],
  ['', 'file'],
  ['.pdf', 'pdf'],
  ['photo\u202Egpj.exe', 'photo gpj.exe'],
  [`${'a'.repeat(300)}.pdf`, `${'a'.repeat(100)}.pdf`],
])('%j is saved as %j', (name, saved) => {
  expect(fileName(name)).toBe(saved);
});
