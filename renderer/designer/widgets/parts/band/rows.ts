import { defineComponent, h } from 'vue';
import IconPicker from '../../../../kit/icons/IconPicker.vue';
import { choices } from '../../../panel/panel';
import { cornerRows, marginRows } from '../../../panel/presets/edges';

/** The band of a flow widget and the box in it. */
export const BAND_COLOUR = { label: '底部背景', path: 'style.bgColor', control: 'colour' } as const;
export const BOX_COLOUR = { label: '组件背景', path: 'style.itemBgColor', control: 'colour' } as const;
export const COLOURS = { title: '颜色设置', rows: [BAND_COLOUR, BOX_COLOUR] } as const;
export const MARGINS = { title: '边距设置', rows: marginRows('style') } as const;
export const CORNERS = { title: '圆角设置', rows: cornerRows('style', 60) } as const;
export const INNER_MARGINS = {
  title: '内边距设置',
  rows: [
    { label: '上边距', path: 'style.paddingInnerTop', control: 'slider', range: [0, 100] },
    { label: '下边距', path: 'style.paddingInnerBottom', control: 'slider', range: [0, 100] },
    { label: '左边距', path: 'style.paddingInnerLeft', control: 'slider', range: [0, 200] },
    { label: '右边距', path: 'style.paddingInnerRight', control: 'slider', range: [0, 200] },
  ],
} as const;

export const SHOWN_OR_NOT = choices([1, '显示'], [0, '不显示']);

export const IconField = defineComponent({ setup: () => () => h(IconPicker, { width: 72 }) });

/** The words and the arrow at the end of a line. */
export const MORE = {
  title: '查看更多',
  rows: [
    { label: '查看更多', path: 'params.more_show', control: 'radio', options: SHOWN_OR_NOT },
    {
      shown: ({ params }: { params: { more_show: number } }) => params.more_show === 1,
      rows: [
        { label: '显示文字', path: 'params.more_text', control: 'text', placeholder: '请输入内容' },
        { label: '选择图标', path: 'params.more_icon', control: IconField },
        { label: '文字颜色', path: 'style.more_text_color', control: 'colour' },
        { label: '图标颜色', path: 'style.more_icon_color', control: 'colour' },
        { label: '标题大小', path: 'style.more_fontSize', control: 'slider', range: [0, 100] },
      ],
    },
  ],
} as const;
