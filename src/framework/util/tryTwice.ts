/** For downloads: on a poor line one fails now and then, and a second try spares the player the question. */
export const tryTwice = async (load: () => Promise<boolean>): Promise<boolean> => (await load()) || load();
