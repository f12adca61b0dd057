/*
 * Shares through the browser's own sheet where there is one, and otherwise through an alert that
 * offers to copy the message. Both paths end in a ShareResult, and a successful copy counts as
 * "shared".
 */
import { showAlert } from './alert';
import { copyText } from './clipboard';
import type { Share, ShareContent, ShareResult } from './shareContent';

/** For browsers without a share sheet, most of them on a desktop. */
function offerCopy({ title, message }: ShareContent): Promise<ShareResult> {
  return new Promise((resolve) => {
    const dismiss = () => resolve('dismissed');
    showAlert({
      title: title ? `Share ${title}` : 'Share',
      message,
      buttons: [
        { text: 'Cancel', style: 'cancel', onPress: dismiss },
        {
          text: 'Copy',
          onPress: () => void copyText(message).then((isCopied) => resolve(isCopied ? 'shared' : 'unavailable')),
        },
      ],
      cancelable: true,
      onDismiss: dismiss,
    });
  });
}

export const share: Share = async (content) => {
  if (!('share' in navigator)) return offerCopy(content);
  try {
    await navigator.share({ title: content.title, text: content.message });
    return 'shared';
  } catch (error) {
    // An AbortError means that the sheet was closed, so nothing more is offered. After another
    // failure, such as content that the browser refuses, the shopper can still copy.
    return error instanceof DOMException && error.name === 'AbortError' ? 'dismissed' : offerCopy(content);
  }
};
