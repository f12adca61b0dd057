/*
 * Draws customer cards as a radio list in which one row at most is active, and tells the parent of
 * each selection. After mounting it selects the first selectable B2C card by itself, and later
 * selections come from presses or from a changed row number in the props. All of them run through
 * one method that stores the index, restarts the dot's fade and calls the parent. The fade is a
 * single Reanimated value shared by the rows, while the index and the movements are React state.
 */
import { PureComponent, type ReactElement } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, {
  interpolate,
  makeMutable,
  type SharedValue,
  useAnimatedStyle,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { Icons } from '@/ui/icons/Icons';
import { Text } from '@/ui/Text';
import { colours, radii, spacing, textSizes } from '@/ui/theme';
import type { CustomerCard } from '../records';

type Movement = 'zoomIn' | 'pulse' | 'shake' | 'rotate';

interface RadioButtonGroupProps {
  data: readonly CustomerCard[];
  /** At every selection, the first one that the list makes by itself included. */
  selectedBtn: (card: CustomerCard) => void;
  /** The dot's diameter; the ring around it is 8 larger. */
  circleSize: number;
  /**
   * Length of the dot's fade in milliseconds, counted after a 10 ms delay.
   */
  duration: number;
  /**
   * Names outside the known movements are dropped without an error.
   */
  animationTypes: readonly string[];
  /** A row, counted from 1, to be selected when it changes. */
  initial: number;
  /** Rows in frames, or plain. */
  box: boolean;
  /**
   * Colours the active row's frame and ring, and the dot too if the active row is a disabled one.
   */
  activeColor: string;
  deactiveColor: string;
  circleActiveColor: string;
  boxActiveBgColor: string;
  boxDeactiveBgColor: string;
  /** In place of the dot. */
  icon?: ReactElement;
  style?: StyleProp<ViewStyle>;
  boxStyle?: StyleProp<ViewStyle>;
}

interface State {
  activeIndex: number;
  movements: Movement[];
}

/**
 * Typed as plain strings so that includes accepts an arbitrary name, while satisfies still checks
 * that each entry is a Movement.
 */
const MOVEMENTS: readonly string[] = ['zoomIn', 'pulse', 'shake', 'rotate'] satisfies Movement[];

/** How a dot moves while it fades in. */
function movementAt(movement: Movement, fade: number) {
  'worklet';
  // Runs on the UI thread as a worklet, with fade going from 0 to 1. Each case but rotate ends at
  // scale 1, and rotate ends on a full turn, so the dot comes to rest in its normal shape.
  switch (movement) {
    case 'zoomIn':
      return { scale: fade };
    case 'pulse':
      // Between the given points the scale is linear: a fade of 0.55 lies halfway from 0.4 to 0.7,
      // so the scale is halfway from 1 to 1.3, which is 1.15.
      return { scale: interpolate(fade, [0, 0.4, 0.7, 1], [0.7, 1, 1.3, 1]) };
    case 'shake':
      return { scale: interpolate(fade, [0, 0.2, 0.4, 0.6, 0.8, 1], [0.8, 1.2, 0.8, 1.2, 0.8, 1]) };
    case 'rotate':
      return { rotate: `${fade * 360}deg` };
  }
}

interface DotProps {
  fade: SharedValue<number>;
  movements: readonly Movement[];
  style: StyleProp<ViewStyle>;
  icon?: ReactElement;
}

function Dot({ fade, movements, style, icon }: DotProps) {
  // Reading the shared value inside the style worklet lets the dot animate without React rendering
  // again. With no movements the transform list is empty and the dot only fades.
  const moving = useAnimatedStyle(() => ({
    opacity: fade.get(),
    transform: movements.map((movement) => movementAt(movement, fade.get())),
  }));
  return <Animated.View style={[style, moving]}>{icon}</Animated.View>;
}

/** Store cards, of which a shopper can choose one; a business's card and a blocked one say why they can't be. */
export class RadioButtonGroup extends PureComponent<RadioButtonGroupProps, State> {
  /**
   * With initial at -1 the row looked up is data[-2], which doesn't exist, so the default selects
   * nothing.
   */
  static readonly defaultProps = {
    data: [],
    selectedBtn: () => undefined,
    circleSize: 18,
    duration: 500,
    animationTypes: [],
    initial: -1,
    box: true,
    activeColor: '#607285',
    deactiveColor: '#e2e2e2',
    circleActiveColor: colours.link,
    boxActiveBgColor: colours.surface,
    boxDeactiveBgColor: colours.surface,
  };

  state: State = { activeIndex: 0, movements: [] };

  /**
   * One value is enough for the whole list, as only the active row renders a dot. A class can't
   * call the useSharedValue hook, hence makeMutable.
   */
  private readonly fade = makeMutable(0);

  componentDidMount() {
    const { data } = this.props;
    // This is -1 when no card can be selected; then no row is active and the parent isn't called.
    // The props' initial isn't looked at here but in componentDidUpdate.
    const first = this.getFirstEnabledCardIndex(data);
    this.setState({ activeIndex: first });
    if (first >= 0) this._changeRadio(data[first]!, first);
    this._checkAnimatons();
  }

  componentDidUpdate(previous: RadioButtonGroupProps) {
    const { initial, animationTypes, data } = this.props;
    // Lets an unchanged initial still take effect while no row is active. With initial 2 and
    // activeIndex -1, data[1] is selected, which makes this false and ends the updates. If that
    // row doesn't exist, no state is set, so there is no loop either.
    const isUnset = this.state.activeIndex === -1 && initial > 0;
    if (initial !== previous.initial || isUnset) {
      const card = data[initial - 1];
      if (card) this._changeRadio(card, initial - 1);
      else if (initial !== previous.initial) this.setState({ activeIndex: -1 });
    }
    // Compared by identity, so a parent that passes a new array at each render has the names
    // filtered each time. The state set by that doesn't loop, because the props are the same on
    // the update that follows.
    if (animationTypes !== previous.animationTypes) this._checkAnimatons();
  }

  _checkAnimatons() {
    const isKnown = (name: string): name is Movement => MOVEMENTS.includes(name);
    this.setState({ movements: this.props.animationTypes.filter(isKnown) });
  }

  _changeRadio(card: CustomerCard, activeIndex: number) {
    // A press on the row that is active already comes here as well: the index stays, but the fade
    // restarts and the parent is called again.
    this.setState({ activeIndex });
    this.fadeInAnimation();
    this.props.selectedBtn(card);
  }

  fadeInAnimation() {
    // Back to 0 first, or a second selection would start at 1 and have nothing left to fade.
    this.fade.set(0);
    this.fade.set(withDelay(10, withTiming(1, { duration: this.props.duration })));
  }

  isB2BCard(cardNumber: string, cards: readonly CustomerCard[]): boolean {
    return cards.find((card) => card.cardNumber === cardNumber)?.entity === 'B2B';
  }

  isDisabled(cardNumber: string, cards: readonly CustomerCard[]): boolean {
    const card = cards.find((other) => other.cardNumber === cardNumber);
    // A B2B card is off whatever its canSelect says, a B2C card only when canSelect is false. A
    // number that isn't in the list gives false.
    return card?.entity === 'B2B' || (card?.entity === 'B2C' && !card.canSelect);
  }

  getFirstEnabledCardIndex(cards: readonly CustomerCard[]): number {
    // For a B2B card, a blocked B2C card and a selectable B2C card, in that order, the result is
    // 2.
    return cards.findIndex(({ canSelect, entity }) => canSelect && entity === 'B2C');
  }

  render() {
    const { data, style } = this.props;
    return (
      <View role="radiogroup" style={[styles.list, style]}>
        {data.map((card, index) => this.row(card, index))}
      </View>
    );
  }

  private row(card: CustomerCard, index: number) {
    const { data, box, activeColor, deactiveColor, boxActiveBgColor, boxDeactiveBgColor, boxStyle } = this.props;
    const { cardNumber, firstName, lastName } = card;
    const isActive = index === this.state.activeIndex;
    const isOff = this.isDisabled(cardNumber, data);
    // When box is false this is false as well, which a React Native style list ignores.
    const frame = box && {
      borderWidth: 1,
      borderColor: isActive ? activeColor : deactiveColor,
      backgroundColor: isActive ? boxActiveBgColor : boxDeactiveBgColor,
    };
    // Dropping empty parts first avoids a stray space when one of the two names is missing.
    const name = [firstName, lastName].filter(Boolean).join(' ');
    // The index is part of the key so that two entries with the same card number remain distinct
    // rows.
    return (
      <Pressable
        key={`${cardNumber} ${index}`}
        role="radio"
        aria-checked={isActive}
        aria-disabled={isOff}
        aria-label={`${name}, ${cardNumber}`}
        disabled={isOff}
        onPress={() => this._changeRadio(card, index)}
        style={[styles.row, frame, boxStyle]}
      >
        <View style={styles.line}>
          {this.mark(isActive, isOff)}
          <Text weight="700" numberOfLines={1} style={[styles.name, isOff && styles.off]}>
            {name}
          </Text>
          <Text style={[styles.number, isOff && styles.offNumber]}>{cardNumber}</Text>
        </View>
        {isOff && this.note(cardNumber)}
      </Pressable>
    );
  }

  private mark(isActive: boolean, isOff: boolean) {
    const { circleSize, activeColor, deactiveColor, circleActiveColor, icon } = this.props;
    const ring = isActive ? activeColor : deactiveColor;
    const dot = isOff ? activeColor : circleActiveColor;
    // A radius as large as the side is more than the half needed for a full circle.
    const size = { width: circleSize, height: circleSize, borderRadius: circleSize, backgroundColor: dot };
    // With circleSize 18 the ring is 26 wide; less its border of 1 on both sides, that leaves a
    // gap of 3 around the dot. For an active icon the border turns transparent but keeps its
    // width, so nothing shifts.
    return (
      <View
        style={[
          styles.ring,
          { width: circleSize + 8, height: circleSize + 8, borderColor: icon && isActive ? 'transparent' : ring },
        ]}
      >
        {isActive && <Dot fade={this.fade} movements={this.state.movements} style={!icon && size} icon={icon} />}
      </View>
    );
  }

  private note(cardNumber: string) {
    // Called for disabled rows only, so a card that isn't B2B must be a B2C card without
    // canSelect, which gets the blocked text.
    if (this.isB2BCard(cardNumber, this.props.data)) {
      return (
        <View style={styles.business}>
          <Text style={styles.note}>
            A business card cannot be selected on Telvo App. To use this card, register for a business account on the
            browser.
          </Text>
        </View>
      );
    }
    return (
      <View style={styles.blocked}>
        <Icons.ErrorIcon width={16} height={16} />
        <Text style={[styles.note, styles.error]}>This card cannot be linked as it is blocked.</Text>
      </View>
    );
  }
}

export default RadioButtonGroup;

const styles = StyleSheet.create({
  list: { gap: spacing.m },
  row: { padding: spacing.l, gap: spacing.m, borderRadius: radii.m },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  ring: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderRadius: radii.round },
  name: { flex: 1, fontSize: textSizes.body, color: colours.text },
  number: { fontSize: textSizes.body, color: colours.text },
  off: { opacity: 0.5 },
  offNumber: { opacity: 0.5, color: '#666' },
  business: {
    padding: spacing.s,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: '#AAAAAA',
    borderRadius: radii.s,
  },
  blocked: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  note: { flexShrink: 1, fontSize: textSizes.small, lineHeight: 18, color: colours.text },
  error: { color: colours.errorText },
});
