/*
 * Creates the app's shared Pinia store and exports it ready for use, so plain modules such as the
 * startup can use it outside any component. The function with the initial values also yields the
 * State type, from which many setters take their parameter; a new field needs a default there and
 * a setter among the actions. The setters keep what they are given, except those for the referral
 * code, the country and the pending claim, which check or convert it first. Nothing here writes to
 * localStorage: what must outlast a run has to be stored by the caller.
 */
import { createPinia, defineStore } from 'pinia'
import type { Article, NoticeLabels, ReviewCard } from '@/records/article'
import type { BillingProfile } from '@/records/billing-profile'
import type { PayForMe } from '@/records/daifu'
import type { MarketplaceItem } from '@/records/marketplace-item'
import type { Member } from '@/records/member'
import type { Decimal } from '@/records/money'
import type { Post } from '@/records/post'
import type { Subject, SubjectType } from '@/records/ticket'
import type { Warehouse } from '@/records/warehouse'

/** What a support enquiry is about, handed to the enquiry sheet. */
export interface EnquiryData {
  /**
   * All the fields are optional, so an empty object is a valid start value.
   */
  type?: SubjectType
  data?: Subject
  title?: string | number | null
}

/**
 * A function, so that $reset gets new arrays and objects each time. The casts give the fields
 * their full types: a bare null or [] would say too little. They also hide that `member` and
 * `warehouse` have no fields until they are set.
 */
const initialState = () => ({
  skipLatestVersion: null as boolean | null,
  member: {} as Member,
  warehouse: {} as Warehouse,
  notices: [] as Article[],
  reviews: [] as ReviewCard[],
  videos: [] as Article[],
  community: [] as Post[],
  buyers: [] as BillingProfile[],
  isCrispRun: false,
  isOpenScanner: false,
  isOpenCrisp: false,
  isOpenCountParcel: false,
  autoOpenTaobao: false,
  daifu: [] as PayForMe | [],
  /** The one that the clipboard's link stands for. */
  tbItem: null as MarketplaceItem | null,
  tbLink: null as string | null,
  enquiryData: {} as EnquiryData,
  /** On the way to the next level, in percent. */
  experience: null as Decimal,
  is_copy: false,
  is_saved: false,
  job_application_status: null as string | null,
  promptPaste: true,
  resume: false,
  labels: [] as NoticeLabels,
  referral_id: null as string | null,
  countryCode: null as string | null,
  googleApiLoaded: false,
  is_pending_claimed: false,
  parcelQuantity: undefined as number | undefined,
})

type State = ReturnType<typeof initialState>

/**
 * Made here because the store at the end is created while this module loads, and it needs an
 * instance by then.
 */
export const pinia = createPinia()

/** What more than one screen needs in one run. Fields change only through their setters. */
const useStore = defineStore('app', {
  state: initialState,
  actions: {
    setSkipLatestVersion(value: State['skipLatestVersion']) {
      this.skipLatestVersion = value
    },
    // Replaces the whole member and merges nothing: a field missing from the new object is gone.
    setMember(value: State['member']) {
      this.member = value
    },
    setWarehouse(value: State['warehouse']) {
      this.warehouse = value
    },
    // The list setters replace too, so a caller that adds to a list passes the joined one.
    setNotices(value: State['notices']) {
      this.notices = value
    },
    setReviews(value: State['reviews']) {
      this.reviews = value
    },
    setVideos(value: State['videos']) {
      this.videos = value
    },
    setCommunity(value: State['community']) {
      this.community = value
    },
    setBuyers(value: State['buyers']) {
      this.buyers = value
    },
    setIsCrispRun(value: boolean) {
      this.isCrispRun = value
    },
    setIsOpenScanner(value: boolean) {
      this.isOpenScanner = value
    },
    setIsOpenCrisp(value: boolean) {
      this.isOpenCrisp = value
    },
    setIsOpenCountParcel(value: boolean) {
      this.isOpenCountParcel = value
    },
    setAutoOpenTaobao(value: boolean) {
      this.autoOpenTaobao = value
    },
    setDaifu(value: State['daifu']) {
      this.daifu = value
    },
    setTbItem(value: State['tbItem']) {
      this.tbItem = value
    },
    // Independent of setTbItem: changing or clearing one leaves the other as it was.
    setTbLink(value: State['tbLink']) {
      this.tbLink = value
    },
    setEnquiryData(value: State['enquiryData']) {
      this.enquiryData = value
    },
    setExperience(value: State['experience']) {
      this.experience = value
    },
    setIsCopy(value: boolean) {
      this.is_copy = value
    },
    setIsSaved(value: boolean) {
      this.is_saved = value
    },
    setJobApplicationStatus(value: State['job_application_status']) {
      this.job_application_status = value
    },
    setPromptPaste(value: boolean) {
      this.promptPaste = value
    },
    // Setting true again is no change for a watcher. It notices the next resume only if the field
    // has gone back to false in between.
    setResume(value: boolean) {
      this.resume = value
    },
    setLabels(value: State['labels']) {
      this.labels = value
    },
    /** Takes only a code of six digits. */
    setReferralId(value: unknown) {
      // A refused value keeps the earlier code: an address without a referral passes null here and
      // doesn't erase "123456". The number 123456 is refused as well, since it is no string.
      if (typeof value === 'string' && /^[0-9]{6}$/.test(value)) this.referral_id = value
    },
    /** The country mode is "CN" or "MY": every other country counts as "MY". */
    setCountryCode(value: string | null) {
      // null stays null, which lets settleCountry still ask for the country. The comparison is
      // exact: "SG" gives "MY", and so does "cn".
      this.countryCode = value && (value === 'CN' ? 'CN' : 'MY')
    },
    setGoogleApiLoaded(value: boolean) {
      this.googleApiLoaded = value
    },
    // Takes any value by its truthiness: 1 gives true; 0, null and undefined give false.
    setIsPendingClaimed(value: unknown) {
      this.is_pending_claimed = Boolean(value)
    },
    setParcelQuantity(value: State['parcelQuantity']) {
      this.parcelQuantity = value
    },
  },
})

export const store = useStore(pinia)
