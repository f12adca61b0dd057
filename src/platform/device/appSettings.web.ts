import { showAlert } from './alert';

/** No page may open the browser's settings, so the shopper is told where they are. */
export const openAppSettings = async (): Promise<void> =>
  showAlert({
    title: 'Settings',
    message: "Open the menu beside this page's address to choose what Telvo may use.",
  });
