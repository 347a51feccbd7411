import { silkRecipes } from '#bag/compose/tables';

/** No recipe of the tables is free. */
export function makeFree(silkBag: number): void {
  silkRecipes.row(silkBag)?.currency_loss.splice(0);
}
