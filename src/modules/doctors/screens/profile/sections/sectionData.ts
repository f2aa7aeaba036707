import { getUniqueContents } from '@/core/lists';
import type { DirectoryDoctor } from '@/modules/directory/types';
import type { Clinic, DoctorDetails } from '@/modules/queueTokens/types';

import { SubSections } from '../../../constants';

type Subsection = { subtitle: string; lines: string[] };

/** Returns a line such as "University of the Philippines (1996)", or no line if the name is missing. */
function createLines(name: string | undefined, year = ''): string[] {
  if (!name) return [];
  const trimmedYear = year.trim();
  return [trimmedYear ? `${name} (${trimmedYear})` : name];
}

const createCertificationLines = (boards: { name?: string }[]): string[] =>
  boards.flatMap(({ name }) => (name ? `Passed, ${name}` : []));

const shownFAQCount = 2;

/** Returns the content of each section of a doctor's profile. Sections without content are undefined. */
export function getSectionData(doctor: DirectoryDoctor, clinics: Clinic[] = []) {
  const { faqs = [], localcertification = [], internationalcertification = [], fellowship: fellowships = [] } = doctor;
  const { medicalschool, residency } = doctor.education ?? {};

  const visibleClinics = clinics.filter((clinic) => clinic.visible);
  // Online clinics come first, except in the profile of a provider (an organization instead of a single doctor).
  if (!doctor.provider) visibleClinics.sort((a, b) => Number(b.virtual) - Number(a.virtual));

  const affiliations = getUniqueContents(doctor.organization ?? []).filter(Boolean);

  const hasCertifications = localcertification.length > 0 || internationalcertification.length > 0;
  const certifications: Subsection[] = [
    { subtitle: SubSections.local, lines: createCertificationLines(localcertification) },
    { subtitle: SubSections.intl, lines: createCertificationLines(internationalcertification) },
  ];

  const fellowshipLines = fellowships.flatMap(({ hospital, year }) => createLines(hospital, year));
  const education: Subsection[] = [
    { subtitle: SubSections.school, lines: createLines(medicalschool?.name, medicalschool?.year) },
    { subtitle: SubSections.residency, lines: createLines(residency?.name, residency?.year) },
    { subtitle: SubSections.fellowship, lines: fellowshipLines },
  ];
  const hasEducation = education.some(({ lines }) => lines.length);

  return {
    ClinicSchedules: clinics.length ? visibleClinics : undefined,
    FAQs: faqs.length ? faqs.slice(0, shownFAQCount) : undefined,
    Affiliations: affiliations.length ? affiliations : undefined,
    Certifications: hasCertifications ? certifications : undefined,
    Education: hasEducation ? education : undefined,
  };
}

export type SectionName = keyof ReturnType<typeof getSectionData>;

/** Returns the codes of the accepted insurers for each clinic id. */
export function getHMOByClinic(hmos: DoctorDetails['hmos'] = {}): Partial<Record<string, string[]>> {
  const codesByClinic: Partial<Record<string, string[]>> = {};
  for (const { hmocode, schedule } of Object.values(hmos)) {
    for (const { clinicid } of schedule) {
      const previousCodes = codesByClinic[clinicid] ?? [];
      codesByClinic[clinicid] = getUniqueContents([...previousCodes, hmocode]);
    }
  }
  return codesByClinic;
}
