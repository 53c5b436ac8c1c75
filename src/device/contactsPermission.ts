/** iOS asks the user only once. */
export async function mayReadContacts(): Promise<boolean> {
  const { requestPermissionsAsync } = await import('expo-contacts');
  return (await requestPermissionsAsync()).granted;
}
