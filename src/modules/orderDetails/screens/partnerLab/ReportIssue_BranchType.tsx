import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { TextField } from '@/components/inputs/TextField';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Headings } from '@/components/text/Headings';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';
import { Language } from '@/texts/Language';

import { ButtonRow } from '../../blocks/ButtonRow';

/** `submitReport` returns whether the report was sent. */
type Params = { submitReport: (remarks: string) => Promise<boolean> };

const createLabelProps = (label: string) => ({ placeholder: label, 'aria-label': label });

/** A form with which the patient reports a problem at a branch of the laboratory. */
function ReportIssue_BranchType({ modal }: ModalContentProps<Params>) {
  const [branch, setBranch] = useState('');
  const [description, setDescription] = useState('');
  const isFilled = !!branch.trim() && !!description.trim();

  const [sendReport, isSending] = useAsyncAction(async () => {
    const remarks = `${description.trim()} | Branch: ${branch.trim()}`;
    const isSent = await modal.params.submitReport(remarks);
    if (isSent) modal.close();
  });
  usePreventLeaving(isSending);

  return (
    <ModalPanel>
      <Headings heading={Language.get('txt274')} />
      <TextField
        {...createLabelProps('Tell us the name of the branch')}
        autoFocus
        value={branch}
        onChangeText={setBranch}
        style={styles.branch}
      />
      <TextField
        {...createLabelProps('Describe what happened')}
        multiline
        textAlignVertical="top"
        value={description}
        onChangeText={setDescription}
        style={styles.description}
        textStyle={styles.descriptionText}
      />
      <ButtonRow>
        <Button
          xClass="btn004Unselected"
          title={Language.get('txt261')}
          onlyOnce
          disabled={isSending}
          onPress={modal.close}
        />
        <Button
          xClass={isFilled ? 'btn004Blue' : 'btn004BlueDisabled'}
          title={Language.get('txt275')}
          disabled={!isFilled}
          isLoading={isSending}
          onPress={sendReport}
        />
      </ButtonRow>
    </ModalPanel>
  );
}

export const branchReportModal: ModalSettings<Params> = {
  name: 'Modal/Orders/Labs/ReportIssue_BranchType',
  component: ReportIssue_BranchType,
};

const styles = StyleSheet.create({
  branch: { marginTop: 20 },
  description: { marginTop: 10, marginBottom: 20 },
  descriptionText: { minHeight: 110 },
});
