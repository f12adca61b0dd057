import { useState } from 'react';
import { copyText } from '@/platform/device/clipboard';
import { streamName } from '@/platform/log/logSetup';
import { toastService } from './toast/toastService';

/** For customer care: the fourth tap copies the name of the log that this start of the app writes. */
export function useLogNameTaps(): () => void {
  const [taps, setTaps] = useState(0);
  return () => {
    if (taps < 3) {
      setTaps(taps + 1);
      return;
    }
    setTaps(0);
    void copyText(streamName);
    toastService.notify({ text: 'Copied to clipboard', minorPadding: false, hapticSuccess: true });
  };
}
