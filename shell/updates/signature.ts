import { runPowerShell } from '../lib/powershell';

const SCRIPT = `
$signature = Get-AuthenticodeSignature -LiteralPath $env:VI_ZUREV_INSTALLER
if ($signature.Status -ne 'Valid') { 'unsigned'; exit }
$signer = $signature.SignerCertificate.GetNameInfo('SimpleName', $false)
if ($signer -ceq $env:VI_ZUREV_PUBLISHER) { 'valid' } else { 'other-publisher' }
`;

/** Fails unless the installer carries a valid Windows code signature of the publisher. */
export async function requireSignature(installer: string, publisher: string, readState = readSignatureState): Promise<void> {
  const state = await readState(installer, publisher);
  if (state === 'other-publisher') throw new Error(`安装包不是由“${publisher}”签名的，已停止安装`);
  if (state !== 'valid') throw new Error('安装包没有有效的数字签名，已停止安装');
}

async function readSignatureState(installer: string, publisher: string): Promise<string> {
  if (process.platform !== 'win32') throw new Error('只有 Windows 能验证安装包的数字签名，已停止安装');
  return runPowerShell(SCRIPT, { VI_ZUREV_INSTALLER: installer, VI_ZUREV_PUBLISHER: publisher });
}
