import type { JudgeLogin } from '.';
import { definePanel, type PanelContext } from '../../panel/panel';
import { FRACTION, SHOW_HIDE } from '../../panel/presets/choices';
import { ADMIN_TABS, forAdmins } from '../../panel/presets/tabs';
import { fontStyle, textStyle } from '../../panel/presets/text';

const upToPage = (_: object, { pageWidth }: PanelContext) => [0, pageWidth] as const;

export default definePanel<JudgeLogin>(
  {
    name: '基础设置',
    folded: true,
    sections: [
      {
        title: '标题设置',
        rows: [
          { label: '标题显示', path: 'look.titleStyle.show', control: 'radio', options: SHOW_HIDE },
          {
            shown: ({ look }) => look.titleStyle.show === 1,
            rows: [
              { label: '标题内容', path: 'look.titleStyle.content', control: 'text' },
              { label: '文字颜色', path: 'look.titleStyle.color', control: 'paint' },
              { label: '文字大小', path: 'look.titleStyle.fontSize', control: 'slider', range: [1, 100] },
              { ...fontStyle('look.titleStyle'), shown: forAdmins },
              { label: '上边距', path: 'look.titleStyle.marginTop', control: 'slider', range: [0, 600] },
            ],
          },
        ],
      },
      {
        title: '输入框设置',
        rows: [
          { label: '提示语内容', path: 'look.inputStyle.tips', control: 'text' },
          { label: '提示语颜色', path: 'look.inputStyle.tipsColor', control: 'paint' },
          { label: '输入文字颜色', path: 'look.inputStyle.color', control: 'paint' },
          { label: '文字大小', path: 'look.inputStyle.fontSize', control: 'slider', range: [1, 100] },
          textStyle('look.inputStyle', 'left', 'center'),
          { label: '边框颜色', path: 'look.inputStyle.borderColor', control: 'paint' },
          { label: '输入框底色', path: 'look.inputStyle.bgColor', control: 'paint' },
          { label: '输入框宽度', path: 'look.inputStyle.width', control: 'slider', range: upToPage },
          { label: '输入框高度', path: 'look.inputStyle.height', control: 'slider', range: [0, 200] },
          { label: '输入框圆角', path: 'look.inputStyle.borderRadius', control: 'slider', ...FRACTION },
          { label: '上边距', path: 'look.inputStyle.marginTop', control: 'slider', range: [0, 600] },
        ],
      },
      {
        title: '登录按钮设置',
        rows: [
          { label: '按钮内容', path: 'look.btnStyle.content', control: 'text' },
          { label: '文字颜色', path: 'look.btnStyle.color', control: 'paint' },
          { label: '文字大小', path: 'look.btnStyle.fontSize', control: 'slider', range: [1, 100] },
          { label: '字距', path: 'look.btnStyle.letterSpacing', control: 'slider', range: [0, 100], unit: '%' },
          fontStyle('look.btnStyle'),
          { label: '按钮颜色', path: 'look.btnStyle.bgColor', control: 'paint' },
          { label: '按钮宽度', path: 'look.btnStyle.width', control: 'slider', range: upToPage },
          { label: '按钮高度', path: 'look.btnStyle.height', control: 'slider', range: [0, 200] },
          { label: '按钮圆角', path: 'look.btnStyle.borderRadius', control: 'slider', ...FRACTION },
          { label: '上边距', path: 'look.btnStyle.marginTop', control: 'slider', range: [0, 600] },
        ],
      },
    ],
  },
  ...ADMIN_TABS,
);
