import {makeAutoObservable} from 'mobx';

type Id = string | number;

/** Which of some rows is being dragged, and where each of them stands meanwhile. */
export class Drag {
  ids: readonly Id[] = [];
  /** The place of the lifted row, and how far the finger has moved it. */
  from: number | undefined = undefined;
  private distance = 0;
  private readonly heights = new Map<Id, number>();

  constructor() {
    makeAutoObservable<this, 'heights'>(this, {ids: false, heights: false});
  }

  measure = (id: Id, height: number) => void this.heights.set(id, height);

  private heightAt = (place: number) => this.heights.get(this.ids[place]) ?? 0;

  move(from: number, distance: number) {
    this.from = from;
    this.distance = distance;
  }

  /** Over which row the lifted one lies by more than half. */
  get to() {
    const from = this.from ?? 0;
    const step = Math.sign(this.distance);
    let [place, rest] = [from, Math.abs(this.distance)];
    while (this.ids[place + step] !== undefined && rest >= this.heightAt(place + step) / 2) {
      place += step;
      rest -= this.heightAt(place);
      if (!step) break;
    }
    return place;
  }

  /** The others make way for the lifted one. */
  shiftOf(place: number) {
    const {from, to, distance} = this;
    if (from === undefined) return 0;
    if (place === from) return distance;
    if (from < place && place <= to) return -this.heightAt(from);
    return to <= place && place < from ? this.heightAt(from) : 0;
  }

  drop() {
    const {from, to} = this;
    this.from = undefined;
    this.distance = 0;
    return from !== undefined && to !== from ? {from, to} : undefined;
  }
}
