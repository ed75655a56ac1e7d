import { expect, test } from 'vitest'
import { titleCase } from './title-case'

test.each([
  ["mARY ann o'BRIEN", "Mary Ann O'brien"],
  ['jean-luc', 'Jean-luc'],
  ['(tan', '(Tan'],
  ['3m company', '3m Company'],
  ['élodie DÉSIRÉE', 'Élodie Désirée'],
  ['陈美玲 meiLING', '陈美玲 Meiling'],
  ['陈mei', '陈Mei'],
  ['  ', '  '],
])('%s becomes %s', (typed, expected) => expect(titleCase(typed)).toBe(expected))
