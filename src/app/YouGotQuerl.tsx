export function YouGotQuerl(_props: { handleShowYouGotQuerl: (show: boolean) => void }) {
  return null;
}
