/** Returns why the server would refuse an account name, or undefined if it wouldn't. */
export function accountProblem(account: string): string | undefined {
  if (/\p{C}/u.test(account)) return '账号不能含有组合表情或不可见字符';
  if (!/^.{1,64}$/u.test(account)) return '账号须为1至64个字符';
  return undefined;
}
