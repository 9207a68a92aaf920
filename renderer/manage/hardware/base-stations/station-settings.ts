import type { FormItemRule, FormRules } from 'element-plus';
import type { SaveSettingsRequest } from '@/bridge/channels/hardware';
import type { BaseStationFieldKey, BaseStationSettings } from '@/bridge/keypad-hardware';

/** What can be changed in a station. A number is null while its field is empty. */
export interface StationSettingsForm {
  name: string;
  baseId: number | null;
  channel: number | null;
  power: string;
  workingMode: string;
  identificationMode: string;
  ip: string;
  subnet: string;
  gateway: string;
}

type Setting = keyof StationSettingsForm;

const SETTINGS: Setting[] = [
  'name',
  'baseId',
  'channel',
  'power',
  'workingMode',
  'identificationMode',
  'ip',
  'subnet',
  'gateway',
];

export const NETWORK_LABELS = { ip: 'IP 地址', subnet: '子网掩码', gateway: '网关' } as const;

export const READ_ONLY_LABELS = {
  model: '基站型号',
  serialNumber: '基站 SN',
  mac: 'MAC 地址',
  hardwareVersion: '硬件版本',
  pairingCode: '配对码',
} satisfies Partial<Record<BaseStationFieldKey, string>>;

export const createSettingsForm = ({ values }: BaseStationSettings, station: { baseId: number }): StationSettingsForm => ({
  name: values.name,
  baseId: Number(values.baseId) || station.baseId || 1,
  channel: Number(values.channel) || 1,
  power: values.power || '0',
  workingMode: values.workingMode || '1',
  identificationMode: values.identificationMode || '0',
  ip: values.ip,
  subnet: values.subnet,
  gateway: values.gateway,
});

/** The settings that differ and that the station knows. */
export const changedSettings = (
  { fields }: BaseStationSettings,
  before: StationSettingsForm,
  after: StationSettingsForm,
): SaveSettingsRequest['params'] =>
  Object.fromEntries(
    SETTINGS.filter((key) => fields[key].supported && String(after[key]) !== String(before[key])).map((key) => [key, after[key]]),
  );

export const settingRules: FormRules<StationSettingsForm> = {
  name: [
    { max: 12, message: '基站名称不能超过 12 个英文字符', trigger: 'blur' },
    { pattern: /^[ -~]*$/, message: '基站名称只能使用英文字符', trigger: 'blur' },
  ],
  baseId: { required: true, message: '请输入基站编号', trigger: 'change' },
  channel: { required: true, message: '请输入主信道', trigger: 'change' },
  ip: networkAddress('ip'),
  subnet: networkAddress('subnet'),
  gateway: networkAddress('gateway'),
};

function networkAddress(setting: keyof typeof NETWORK_LABELS): FormItemRule {
  const isAddress = (text: string) =>
    /^\d{1,3}(\.\d{1,3}){3}$/.test(text) && text.split('.').every((group) => Number(group) <= 255);
  return {
    validator: (_rule, text: string, done) => done(isAddress(text) ? undefined : `${NETWORK_LABELS[setting]}格式不正确`),
    trigger: 'blur',
  };
}
