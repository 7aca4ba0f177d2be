import MenuLines from 'lucide-react-native/icons/menu';
import {observer} from 'mobx-react-lite';
import {type ReactNode, useEffect, useState} from 'react';
import {PanResponder, Platform, View} from 'react-native';
import {BottomButtons} from '../../ground/kit/BottomButtons.tsx';
import {Hairline} from '../../ground/kit/Card.tsx';
import {Press} from '../../ground/kit/Press.tsx';
import {Sign} from '../../ground/kit/Sign.tsx';
import {draggable} from '../../ground/kit/webStyle.ts';
import {colours} from '../../ground/skins/look.ts';
import {Drag} from './Drag.ts';

type Props = {
  ids: readonly (string | number)[];
  /** Draws a row. The handle, which lifts it, belongs at its end; a mere press on that offers the neighbouring places. */
  row(index: number, handle: ReactNode): ReactNode;
  onMove(from: number, to: number): void;
  /** Before a row is lifted, such as to fold one that is open. */
  onLift?(): void;
};

/** Rows that are ordered by dragging them. */
export const DragRows = observer(function DragRows({ids, row, onMove, onLift}: Props) {
  const [drag] = useState(() => new Drag());
  drag.ids = ids;
  const drop = () => {
    const moved = drag.drop();
    if (moved) onMove(moved.from, moved.to);
  };
  return ids.map((id, index) => (
    <View
      key={id}
      onLayout={({nativeEvent}) => drag.measure(id, nativeEvent.layout.height)}
      style={{
        transform: [{translateY: drag.shiftOf(index)}],
        zIndex: drag.from === index ? 1 : 0,
        backgroundColor: colours.card,
      }}
    >
      {index > 0 && <Hairline />}
      {row(
        index,
        <Handle
          place={index + 1}
          onLift={onLift}
          onDrag={distance => drag.move(index, distance)}
          onDrop={drop}
          onPress={() => offerPlaces(index, ids.length - 1, onMove)}
        />,
      )}
    </View>
  ));
});

/** A menu of places, for people who can't drag, or not so far. */
function offerPlaces(from: number, last: number, onMove: Props['onMove']) {
  const places = [
    {text: '上移', to: from - 1},
    {text: '移到最前', to: 0},
    {text: '下移', to: from + 1},
    {text: '移到最后', to: last},
  ];
  const open = places.filter(
    ({to}, index) => to >= 0 && to <= last && to !== from && places.findIndex(each => each.to === to) === index,
  );
  const buttons = open.map(({text, to}) => ({text, onPress: () => onMove(from, to)}));
  if (buttons.length) BottomButtons.show({title: '调整顺序', buttons});
}

/** A finger that has moved less only presses. */
const STILL = 6;
/** Browsers send a click when a row is let go, which was no press. */
const SOON = 100;

type Acts = {onLift?(): void; onDrag(distance: number): void; onDrop(): void; onPress(): void};

/** What a finger does to a handle. */
class Grip {
  private acts: Acts;
  private draggedAt = 0;
  private isLifted = false;

  constructor(acts: Acts) {
    this.acts = acts;
  }

  readonly responder = PanResponder.create({
    onStartShouldSetPanResponderCapture: () => true,
    // The page below would scroll away with the finger.
    onPanResponderTerminationRequest: () => false,
    onPanResponderMove: (_, {dy}) => {
      if (Math.abs(dy) >= STILL && !this.isLifted) this.acts.onLift?.();
      this.isLifted ||= Math.abs(dy) >= STILL;
      if (this.isLifted) this.acts.onDrag(dy);
    },
    onPanResponderRelease: () => this.release(),
    onPanResponderTerminate: () => this.release(),
  });

  take(acts: Acts) {
    this.acts = acts;
  }

  private release() {
    if (this.isLifted) this.draggedAt = Date.now();
    // In browsers a click says that it was a press.
    else if (Platform.OS !== 'web') this.acts.onPress();
    this.isLifted = false;
    this.acts.onDrop();
  }

  readonly press = () => {
    if (Date.now() - this.draggedAt > SOON) this.acts.onPress();
  };
}

function Handle({place, ...acts}: Acts & {place: number}) {
  const [grip] = useState(() => new Grip(acts));
  useEffect(() => grip.take(acts));
  return (
    <View {...grip.responder.panHandlers} style={draggable}>
      <Press aria-label={`第 ${place} 个，调整顺序`} style={{alignItems: 'center'}} onPress={grip.press}>
        <Sign icon={MenuLines} size={22} color={colours.outline} />
      </Press>
    </View>
  );
}
