/*
 * Edits a course of several lessons on top of a FilmsForm, which holds the batch and its films.
 * The form keeps no copy: the getters read from the batch, and changes go back through describe
 * and the films' own set. Whatever changes the number or order of lessons is followed by renumber,
 * since titles carry places.
 */
import {makeAutoObservable} from 'mobx';
import type {PickedMedia} from '../../ground/platform/picker';
import {Config} from '../courses/index.ts';
import type {WrittenCourse} from './Batch.ts';
import type {FilmsForm} from './FilmsForm.ts';
import {bareName, partToChinese} from './lessonName.ts';
import {PrivatePriceVm} from './PrivatePriceVm.ts';

/**
 * The pattern may match anywhere in the text unless it has anchors of its own.
 */
const matches = (pattern: string, text: string) => new RegExp(pattern).test(text);

/** Why a lesson can't be called so. */
export function nameFault(name: string) {
  // The bare name is checked, so a name that is nothing but its number counts as empty.
  const given = bareName(name).trim();
  if (!given) return '请写上名字';
  return matches(Config.course.contribution.filterTitle, given) ? undefined : '名字只能用汉字、字母、数字和下划线';
}

/** A course of several lessons that somebody writes. */
export class CourseForm {
  readonly films: FilmsForm;

  constructor(films: FilmsForm) {
    this.films = films;
    // The films are left out here, so this form doesn't change how they are observed.
    makeAutoObservable(this, {films: false});
  }

  /**
   * Asserted, so the form is for batches that have a course.
   */
  get course() {
    return this.films.batch.course!;
  }

  set(changes: Partial<WrittenCourse>) {
    this.films.batch.describe(changes);
  }

  /**
   * An arrow function, so it can be handed on as a callback without losing this.
   */
  updateCover = (picture: PickedMedia) => this.films.keep(picture, cover => this.set({cover}));

  /** Lessons are called by their places. One that its author has named keeps its name behind the new number. */
  renumber() {
    // Places count from 1. A named lesson that moves from first to third turns from P1.Intro into
    // P3.Intro; the old number has to come off first, or numbers would pile up.
    for (const [index, {key, changingName, title}] of this.films.videos.entries())
      this.films.set(key, {title: changingName ? `P${index + 1}.${bareName(title)}` : partToChinese(index + 1)});
  }

  async addVideo() {
    // Numbering waits for the picker, as the new films have no places before.
    await this.films.pickerVideo();
    this.renumber();
  }

  move(from: number, to: number) {
    this.films.batch.move(from, to);
    this.renumber();
  }

  remove(key: string) {
    this.films.batch.take(key);
    this.renumber();
  }

  saveName(place: number, name: string) {
    // The place counts from 1 and the array from 0. Setting changingName is what makes renumber
    // keep this name later.
    this.films.set(this.films.videos[place - 1].key, {title: `P${place}.${bareName(name).trim()}`, changingName: true});
  }

  /** What keeps it from being published, by field. */
  get lacks() {
    // A field in order gives false, otherwise the words to show. The two patterns work in opposite
    // ways: a title must match filterTitle, a description must not match filterNot. A price of 0
    // means free and skips the limits.
    const {title, des, price, categoryId} = this.course;
    const {filterTitle, filterNot} = Config.course.contribution;
    const [least, most] = [PrivatePriceVm.getMinPrices(), PrivatePriceVm.getMaxPrices()];
    return {
      title: title.trim() ? !matches(filterTitle, title.trim()) && '标题只能用汉字、字母、数字和下划线' : '还没有标题',
      des: des.trim() ? matches(filterNot, des) && '简介里请用中文标点' : '还没有简介',
      category: !categoryId && '还没有选分类',
      price: price > 0 && (price < least || price > most) && `价格可定 ¥${least} 到 ¥${most}`,
      films: !this.films.videos.length && '还没有选视频',
    };
  }

  /** Answers whether the lessons are on their way. */
  async publish() {
    // Trimmed first, so the title goes out as lacks tested it.
    const {title, des} = this.course;
    this.set({title: title.trim(), des: des.trim()});
    return this.films.send();
  }
}
