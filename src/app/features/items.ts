/*
 * Fills itemsPort with makers of item widgets, and linkPort with the functions for tips and
 * activity pages, so that code using the ports needs no import of these classes.
 */
import { BagItemDropOutNode } from '#bag/rewards/BagItemDropOutNode';
import { openTips } from '#bag/tips/openTips';
import { pageOf } from '#calendar/activityPages';
import { fillPort, itemsPort } from '#framework/ports';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { linkPort } from '#items/linkPort';
import { ItemSlot } from '#items/widgets/ItemSlot';
import type { Feature } from '../Feature';

export default {
  controllers: { BackpackCtrl },
  wire() {
    fillPort(itemsPort, {
      dropOutNode: (tip) => new BagItemDropOutNode(tip),
      previewSlot({ itemId, count }) {
        // Each call builds a new slot, so two previews never share one.
        const slot = new ItemSlot();
        slot.showKind(itemId, count);
        return slot;
      },
    });
    fillPort(linkPort, { openTips, pageOf });
  },
} satisfies Feature;
