/*
 * Keeps the user's addresses and which of them the next order goes to. Changes go to the shop
 * first, and the list is then loaded again rather than edited here.
 */
import {makeAutoObservable} from 'mobx';
import type {Params} from '../../ground/network/contract.ts';
import {askShop} from './askShop.ts';
import {Kept} from '../../ground/shell/Kept.ts';
import type {Address} from './records.ts';

/** The addresses to which the user has parcels sent. */
class AddressBook {
  readonly kept = new Kept<readonly Address[]>(() => askShop('v2address', 'list'));
  /** For the next order, where it isn't the default one. */
  private chosenId: number | undefined = undefined;

  constructor() {
    makeAutoObservable(this, {kept: false});
  }

  get all() {
    return this.kept.value ?? [];
  }

  get chosen(): Address | undefined {
    // A chosen address that is no longer in the list gives way to the first one; an empty list
    // gives undefined.
    return this.all.find(({addressId}) => addressId === this.chosenId) ?? this.all[0];
  }

  choose({addressId}: Pick<Address, 'addressId'>) {
    this.chosenId = addressId;
  }

  async save(address: Params<'v2address', 'update'>) {
    // The reply names the saved address, so a new one is chosen too.
    this.choose(await askShop('v2address', 'update', address, {busy: true}));
    await this.kept.load();
  }

  async remove({addressId}: Address) {
    await askShop('v2address', 'delete', {addressId}, {busy: true});
    await this.kept.load();
  }
}

export const addresses = new AddressBook();
