import { readFileSync } from 'node:fs';
import type { Locator, Page } from '@playwright/test';
import { expect, handsOn, test, type Application } from './application';
import { handsOnDesigner, type DesignerHands } from './designer';

test.describe.configure({ mode: 'serial' });

/** Widgets of the online platform. Only administrators can place them; others meet them in stored designs. */
const sample = JSON.parse(readFileSync(new URL('fixtures/flow-widgets.json', import.meta.url), 'utf8')) as {
  page_config: object;
  page_content: { setting: { page_title: string } }[];
};

let page: Page;
let designer: DesignerHands;
let acid: number;
const { dialog, press, says } = handsOn(() => page);
const widget = (name: string) => page.locator(`#widget_main [data-name="${name}"]`);
const addressOf = (type: string) =>
  `#/design?acid=${acid}&scene_symbol=score&mode=5&addons_symbol=score&type=${type}&auxiliary=0`;

async function open(type: string) {
  await page.goto(page.url().replace(/#.*/, addressOf(type)));
  await page.reload();
  designer = await handsOnDesigner(page);
}

test.beforeAll(async ({ application }) => {
  page = await application.window('#/overview');
  const { list } = await application.service<{ list: { id: number }[] }>('active/getList?page=1&size=1');
  acid = list[0].id;
});

test('an administrator arranges what is known of a visitor who signs in', async () => {
  await page.evaluate(() => sessionStorage.setItem('auth', 'admin'));
  await open('score_mobile_login');
  // Flowing pages have a widget of the same name.
  await (await designer.openPalette()).getByRole('button', { name: '签到信息' }).last().click();
  await expect(widget('签到信息')).toContainText(/用户昵称您是第1位签到嘉宾\d{4}-\d\d-\d\d/);

  await page.getByRole('button', { name: '添加信息' }).click();
  const fields = dialog('选择信息');
  await press('手机号', fields);
  await press('手机号', fields);
  await says('此信息最多添加一个！');
  await press('自定义文本', fields);
  await press('自定义文本', fields);
  await page.keyboard.press('Escape');
  await expect(fields).toBeHidden();
  await expect(widget('签到信息').getByText('自定义内容')).toHaveCount(2);

  const elements = page.getByRole('listitem').filter({ has: page.locator('.sort-handle') });
  const drag = (from: Locator, to: Locator) => from.locator('.sort-handle').dragTo(to.locator('.sort-handle'));
  await drag(elements.filter({ hasText: '签到名次' }), elements.first());
  await expect(widget('签到信息')).toContainText(/^您是第1位签到嘉宾用户昵称/);
});

test('texts are bound to the fields of a form', async () => {
  await designer.add('数据文本');
  await expect(widget('数据文本')).toHaveText('未绑定数据');
  await press('去绑定');
  await press('姓名', dialog('选择信息'));
  await press('保存', dialog('选择信息'));
  await expect(page.getByRole('button', { name: '已绑定【姓名】' })).toBeVisible();
  await expect(widget('数据文本')).toHaveText('姓名');

  // A scoring service need not know any sign-up form.
  await page.addInitScript(() => {
    const send = window.fetch;
    window.fetch = (input, init) =>
      String(input).includes('/zq/fans/form') ? Promise.reject(new TypeError('refused')) : send(input, init);
  });
  await open('score_mobile_login');
  await designer.add('用户信息');
  await press('去绑定');
  await press('微信昵称', dialog('选择数据'));
  await press('保存', dialog('选择数据'));
  await expect(widget('用户信息')).toHaveText('微信昵称');
});

async function bringIn({ service }: Application) {
  const page_content = sample.page_content.map((one) => JSON.stringify(one));
  const of = { acid, addons_symbol: 'score', type: 'score_mobile_poster', auxiliary: 0, page_type: 1 };
  await service('design/add', { ...of, ...sample, page_config: JSON.stringify(sample.page_config), page_content });
}

async function show(title: string) {
  const tab = page.locator('.nav a', { hasText: '页面' });
  if ((await tab.getAttribute('aria-current')) === null) await tab.click();
  await page.getByRole('button', { name: title, exact: true }).click();
}

test('prizes are handed out on the canvas, without an effect', async ({ application }) => {
  await bringIn(application);
  await page.evaluate(() => sessionStorage.removeItem('auth'));
  await open('score_mobile_poster');
  await show('奖品');
  const prizes = widget('我的奖品');
  await expect(prizes.getByRole('article')).toHaveCount(6);
  await expect(prizes).not.toContainText('获奖环节');

  await press('立即兑奖', prizes);
  await prizes.getByPlaceholder('姓名').fill('王芳');
  await prizes.getByPlaceholder('电话').fill('12345678901');
  await press('提交', prizes);
  await says('手机号格式错误');
  await press('关闭', prizes);

  await press('等待邮寄', prizes);
  await expect(prizes.getByRole('button', { name: '核销' })).toBeDisabled();
  await prizes.getByPlaceholder('请输入核销密码').fill('1');
  await press('核销', prizes);
  await expect(prizes.getByText('核销成功')).toBeVisible();
  await press('返回', prizes);
  await expect(page.getByRole('tab', { name: '基础设置' })).toBeHidden();
});

test('what visitors meet on the way follows its settings', async () => {
  await show('授权');
  await widget('授权弹窗').click({ position: { x: 5, y: 5 } });
  await page.getByRole('textbox', { name: '按钮文字' }).fill('进去看看');
  await expect(widget('授权弹窗')).toContainText('进去看看');

  await show('参与');
  const portrait = widget('浏览器参与').locator('.portrait img');
  await expect(portrait).toHaveAttribute('src', /avatar/);
  await press('换一个头像');
  await expect(portrait).toHaveAttribute('src', /cover/);

  await show('访客信息');
  await widget('弹幕').getByText('加油！').click();
  await page.getByRole('switch', { name: '开启设置' }).locator('..').click();
  await expect(page.getByText('弹幕框颜色')).toHaveCount(2);
});
