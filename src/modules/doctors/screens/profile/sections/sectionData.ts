import { getUniqueContents } from '@/core/lists';
import type { DirectoryDoctor } from '@/modules/directory/types';
import type { Clinic, DoctorDetails } from '@/modules/queueTokens/types';

import { SubSections } from '../../../constants';

type Subsection = { subtitle: string; lines: string[] };

const withYear = (name: string | undefined, year = '') =>
  name ? [year.trim() ? `${name} (${year.trim()})` : name] : [];
const passed = (boards: { name?: string }[]) => boards.flatMap(({ name }) => (name ? `Passed, ${name}` : []));

/** The entries of each section of a profile; one that the doctor has nothing for is missing. */
export function getSectionData(doctor: DirectoryDoctor, clinics: Clinic[] = []) {
  const { faqs = [], localcertification = [], internationalcertification = [], fellowship = [] } = doctor;
  const { medicalschool, residency } = doctor.education ?? {};
  const visible = clinics.filter((clinic) => clinic.visible);
  const affiliations = getUniqueContents(doctor.organization ?? []).filter(Boolean);
  const certifications: Subsection[] = [
    { subtitle: SubSections.local, lines: passed(localcertification) },
    { subtitle: SubSections.intl, lines: passed(internationalcertification) },
  ];
  const education: Subsection[] = [
    { subtitle: SubSections.school, lines: withYear(medicalschool?.name, medicalschool?.year) },
    { subtitle: SubSections.residency, lines: withYear(residency?.name, residency?.year) },
    { subtitle: SubSections.fellowship, lines: fellowship.flatMap(({ hospital, year }) => withYear(hospital, year)) },
  ];
  const onlineFirst = doctor.provider ? visible : visible.sort((a, b) => Number(b.virtual) - Number(a.virtual));

  return {
    ClinicSchedules: clinics.length ? onlineFirst : undefined,
    FAQs: faqs.length ? faqs.slice(0, 2) : undefined,
    Affiliations: affiliations.length ? affiliations : undefined,
    Certifications: localcertification.length || internationalcertification.length ? certifications : undefined,
    Education: education.some(({ lines }) => lines.length) ? education : undefined,
  };
}

export type SectionName = keyof ReturnType<typeof getSectionData>;

/** The codes of the health cards that each clinic takes. */
export function getHMOByClinic(hmos: DoctorDetails['hmos'] = {}): Partial<Record<string, string[]>> {
  const byClinic: Partial<Record<string, string[]>> = {};
  for (const { hmocode, schedule } of Object.values(hmos))
    for (const { clinicid } of schedule)
      byClinic[clinicid] = getUniqueContents([...(byClinic[clinicid] ?? []), hmocode]);
  return byClinic;
}
