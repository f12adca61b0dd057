/*
 * Draws one feature flag as an accordion with its current answer and three choices. A press only
 * sets local state; the effect then hands the selection to onPress, which also happens on mounting
 * with initialValue. Later changes of initialValue are ignored, since it only seeds the state.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { type FeatureFlagName, FeatureFlagStore, type FlagSelection } from '@/platform/featureFlags';
import { colours } from '@/ui/theme';
import { DebugAccordion, DebugButton, Line } from './parts';

const SELECTIONS: readonly FlagSelection[] = ['Force On', 'Force Off', 'Honor Firebase'];

interface FeatureFlagProps {
  flagName: string;
  firebaseFlagName: string;
  initialValue: FlagSelection;
  onPress: (selection: FlagSelection) => void;
}

/** A flag's value, and what the tester has chosen for it. */
export function FeatureFlag({ flagName, firebaseFlagName, initialValue, onPress }: FeatureFlagProps) {
  const [selection, setSelection] = useState(initialValue);
  // The effect event calls the latest onPress without being a dependency, so a caller may pass a
  // new function at each render without the selection being recorded again.
  const record = useEffectEvent(onPress);
  useEffect(() => record(selection), [selection]);

  const isOn = FeatureFlagStore.getInstance().isFlagEnabled(firebaseFlagName as FeatureFlagName);
  return (
    <DebugAccordion headerText={flagName}>
      <Line>{`${firebaseFlagName} ${isOn}`}</Line>
      {SELECTIONS.map((each) => (
        <DebugButton
          key={each}
          background={each === selection ? colours.primary : undefined}
          onPress={() => setSelection(each)}
        >
          {each}
        </DebugButton>
      ))}
    </DebugAccordion>
  );
}
