import { useRef } from 'react';
import type { PressableProps } from 'react-native';

/** For a control that acts as soon as a finger touches it. A screen reader's press comes without a touch. */
export function useTouchPress(act: () => void): Pick<PressableProps, 'onPressIn' | 'onPress'> {
  const wasTouched = useRef(false);
  return {
    onPressIn: () => {
      wasTouched.current = true;
      act();
    },
    onPress: () => {
      if (!wasTouched.current) act();
      wasTouched.current = false;
    },
  };
}
