/*
 * Makes the calendar's controller known to the client by its name.
 */
import { CalendarCtrl } from '#calendar/CalendarCtrl';
import type { Feature } from '../Feature';

export default { controllers: { CalendarCtrl } } satisfies Feature;
