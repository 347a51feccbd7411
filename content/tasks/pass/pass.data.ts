/** The three battle passes. The advanced version of each gives a hero. */
export const PASS_KINDS = [
  { id: 1, name: '虎牢战令', hero: '吕布' },
  { id: 2, name: '赤壁战令', hero: '周瑜' },
  { id: 3, name: '长坂战令', hero: '赵云' },
];
