const at = (name: string, address: string, city: string) => ({ name, address, city });

export const hospitals = [
  at('Banahaw Medical Center', '215 Banawe Street', 'Quezon City'),
  at('Sampaguita General Hospital', '88 Commonwealth Avenue', 'Quezon City'),
  at('Katipunan Doctors Hospital', '340 Katipunan Avenue', 'Quezon City'),
  at('Narra Medical Center', '17 Kalayaan Avenue', 'City Of Makati'),
  at('Poblacion Specialists Hospital', '402 J. P. Rizal Street', 'City Of Makati'),
  at('Bagumbayan Hospital', '960 Taft Avenue', 'City Of Manila'),
  at('Santa Clara de Sampaloc Hospital', '1220 España Boulevard', 'City Of Manila'),
  at('Ilog Medical City', '55 Shaw Boulevard', 'City Of Pasig'),
  at('Molave Medical Center', '9 McKinley Road', 'City Of Taguig'),
  at('Acacia Hills Hospital', '301 Boni Avenue', 'City Of Mandaluyong'),
  at('Talisay Bay Hospital', '74 Dr. A. Santos Avenue', 'City Of Parañaque'),
  at('Sugbo Mercy Hospital', '130 Gorordo Avenue', 'City Of Cebu'),
  at('Mabolo Medical Plaza', '26 M. J. Cuenco Avenue', 'City Of Cebu'),
  at('Waling-Waling Medical Center', '48 J. P. Laurel Avenue', 'City Of Davao'),
  at('Pine Ridge Hospital', '12 Leonard Wood Road', 'City Of Baguio'),
  at('Jaro Riverside Hospital', '63 Luna Street', 'City Of Iloilo'),
] as const;
