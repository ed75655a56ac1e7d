import type { Decimal } from './money'

export interface Club {
  id: number
  club_name: string
  banner: string
  logo: string
  /** What it asks for: "car" a number plate and its photo, "bni" a company's name. */
  member_type: string
}

export interface ClubDetail extends Omit<Club, 'club_name'> {
  name: string
  is_member: boolean
  total_members: number
}

export interface ClubVoucher {
  id: number
  name: string
  description: string
  expires_at?: string | null
  claimed: boolean
}

/** A member's place among those who save the most. */
export interface RankRow {
  no: number
  avatar: string
  /** Of the member; some rankings don't tell it. */
  level?: number
  name: string
  real_member_id?: string | null
  total_discount: Decimal
}

export interface Ranking {
  leaderboard: RankRow[]
  my_rank?: RankRow | null
  total: Decimal
}

export const teamKinds = ['car', 'sport', 'business', 'school', 'family', 'website'] as const
