import { useContext, useEffect, useRef } from 'react';
import { runLaunchFlow } from '@/account/launchFlow';
import { UserContext } from '@/account/UserContext';
import { colours } from '@/ui/theme';
import { LaunchPage } from './LaunchPage';

/** The first run without pages: the splash picture stays while the phone asks its questions. */
export default function LaunchPageV2({ backgroundColor = colours.surface }: { backgroundColor?: string }) {
  const { user } = useContext(UserContext);
  const newestUser = useRef(user);
  const hasStarted = useRef(false);

  useEffect(() => {
    newestUser.current = user;
    if (hasStarted.current) return;
    hasStarted.current = true;
    void runLaunchFlow(() => newestUser.current);
  }, [user]);

  return <LaunchPage backgroundColor={backgroundColor} />;
}
