import type { StorageProvider } from '../providers/device/storage';

/** A remembered session goes on, any other begins with a login. The address has no say in it. */
export async function chooseFirstPage(storage: StorageProvider): Promise<'DashboardPage' | 'LoginPage'> {
  return (await storage.get('rememberMeStateNew1')) === true ? 'DashboardPage' : 'LoginPage';
}
