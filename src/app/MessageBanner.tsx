export function MessageBanner() {
  return null;
}
