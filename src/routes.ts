import type { Component } from 'vue'

export interface ScreenRow {
  path: string
  name: string
  screen: () => Promise<{ default: Component }>
  /** Hands the navigation's parameters, or its query, to the screen: those that it declares as props. */
  props?: 'params' | 'query'
  /** Whoever comes back to the screen finds the parameters that it was opened with. */
  keepsParams?: true
  /** Path parameters that always have the same value. */
  fixed?: Record<string, string>
}

/** Stands in rows that nothing opens. */
const soon = () => import('@/views/soon.vue')
const addressForm = () => import('@/views/address-book/components/AddAddress.vue')
const commissionWithdrawal = () => import('@/views/referral/withdraw.vue')

/** Every screen of the app. Where two paths match, the earlier row wins. */
export const screens: ScreenRow[] = [
  { path: '/', name: 'splash', screen: () => import('@/views/splash.vue') },
  { path: '/login', name: 'login', screen: () => import('@/views/login.vue') },
  { path: '/test', name: 'test', screen: () => import('@/views/test/index.vue') },
  { path: '/register', name: 'register', screen: () => import('@/views/register.vue'), props: 'params' },
  { path: '/forget-password', name: 'forget-password', screen: () => import('@/views/forget_password.vue') },
  { path: '/dashboard', name: 'dashboard', screen: () => import('@/views/dashboard.vue') },
  { path: '/invoices', name: 'invoices', screen: () => import('@/views/einvoice/index.vue') },
  {
    path: '/invoices/buyers',
    name: 'einvoice-buyer-list',
    screen: () => import('@/views/einvoice/buyers.vue'),
    props: 'query',
  },
  {
    path: '/invoices/buyers/new',
    name: 'einvoice-buyer-new',
    screen: () => import('@/views/einvoice/new-buyer.vue'),
  },
  { path: '/recover', name: 'recover', screen: () => import('@/views/recover.vue') },
  { path: '/warehouse', name: 'warehouse', screen: () => import('@/views/warehouse/index.vue') },
  { path: '/wallet', name: 'wallet', screen: () => import('@/views/wallet/index.vue') },
  {
    path: '/wallet/topup',
    name: 'wallet-topup',
    screen: () => import('@/views/wallet/topup.vue'),
    props: 'params',
    keepsParams: true,
  },
  {
    path: '/wallet/transaction',
    name: 'wallet-transaction',
    screen: () => import('@/views/wallet/transaction.vue'),
  },
  { path: '/wallet/withdraw', name: 'wallet-withdraw', screen: () => import('@/views/wallet/withdraw.vue') },
  {
    path: '/wallet/:payment_id/receipt',
    name: 'receipt',
    screen: () => import('@/views/wallet/receipt.vue'),
  },
  {
    path: '/wallet/withdraw-transaction',
    name: 'wallet-withdraw-transaction',
    screen: () => import('@/views/wallet/withdraw_transaction.vue'),
  },
  {
    path: '/alipay-services',
    name: 'alipay-services',
    screen: () => import('@/views/alipay-services/index.vue'),
  },
  {
    path: '/alipay-services/transaction',
    name: 'alipay-transaction',
    screen: () => import('@/views/alipay-services/transaction.vue'),
    props: 'params',
  },
  {
    path: '/alipay-services/transaction/:id',
    name: 'alipay-transaction-detail',
    screen: () => import('@/views/alipay-services/transaction_detail.vue'),
  },
  {
    path: '/alipay-services/balance',
    name: 'alipay-balance',
    screen: () => import('@/views/alipay-services/balance.vue'),
  },
  {
    path: '/alipay-services/pay-for-me',
    name: 'apply-pay-for-me',
    screen: () => import('@/views/alipay-services/pay_for_me_form.vue'),
  },
  {
    path: '/alipay-services/topup',
    name: 'apply-topup',
    screen: () => import('@/views/alipay-services/topup_form.vue'),
  },
  {
    path: '/alipay-services/bank-transfer',
    name: 'apply-bank-transfer',
    screen: () => import('@/views/alipay-services/bank_transfer_form.vue'),
  },
  {
    path: '/alipay-services/freight-collect',
    name: 'apply-freight-collect',
    screen: () => import('@/views/alipay-services/freight_collect_form.vue'),
  },
  { path: '/tickets', name: 'ticket', screen: () => import('@/views/ticket/index.vue') },
  { path: '/ticket/:id/:type', name: 'ticket-detail', screen: () => import('@/views/ticket/detail.vue') },
  { path: '/after-sales', name: 'after-sales', screen: () => import('@/views/after-sales/index.vue') },
  {
    path: '/after-sales/:id',
    name: 'after-sales-detail',
    screen: () => import('@/views/after-sales/detail.vue'),
  },
  {
    path: '/after-sales/:id/agreement',
    name: 'compensation-agreement',
    screen: () => import('@/views/after-sales/agreement/index.vue'),
  },
  {
    path: '/local-shipment',
    name: 'local-shipment',
    screen: () => import('@/views/local-shipment/index.vue'),
  },
  {
    path: '/local-shipment/add',
    name: 'add-local-shipment',
    screen: () => import('@/views/local-shipment/add.vue'),
    props: 'params',
  },
  {
    path: '/local-shipment/:id',
    name: 'local-shipment-detail',
    screen: () => import('@/views/local-shipment/detail.vue'),
  },
  {
    path: '/profile/bind-social-accounts',
    name: 'bind-social-accounts',
    screen: () => import('@/views/profile/bind_social_accounts.vue'),
  },
  {
    path: '/profile/identification',
    name: 'identification',
    screen: () => import('@/views/profile/identification.vue'),
  },
  {
    path: '/profile/phone-verify',
    name: 'phone-verify',
    screen: () => import('@/views/profile/phone_verify.vue'),
  },
  { path: '/address-book', name: 'address-book', screen: () => import('@/views/address-book/index.vue') },
  { path: '/address-book/add-address', name: 'add-address', screen: addressForm, props: 'params' },
  { path: '/address-book/add-address/add', name: 'create-address', screen: soon, props: 'params' },
  { path: '/address-book/:address_id/edit', name: 'edit-address', screen: addressForm, props: 'params' },
  { path: '/cashback', name: 'cashback', screen: () => import('@/views/cashback/index.vue') },
  {
    path: '/cashback/product',
    name: 'product-cashback',
    screen: () => import('@/views/cashback/samples/product.vue'),
  },
  {
    path: '/cashback/manual-add',
    name: 'manual-add',
    screen: () => import('@/views/cashback/samples/manual-add.vue'),
  },
  {
    path: '/cashback/transaction',
    name: 'cashback-transaction',
    screen: () => import('@/views/cashback/samples/transaction.vue'),
  },
  {
    path: '/cashback/exchange',
    name: 'exchange',
    screen: () => import('@/views/cashback/samples/exchange.vue'),
  },
  {
    path: '/cashback/cashback-order',
    name: 'cashback-order',
    screen: () => import('@/views/cashback/orders.vue'),
  },
  {
    path: '/cashback/exchange-coupon',
    name: 'exchange-coupon',
    screen: () => import('@/views/cashback/exchange.vue'),
  },
  { path: '/coin', name: 'coin', screen: () => import('@/views/coins/index.vue') },
  {
    path: '/coin/transaction',
    name: 'coin-transaction',
    screen: () => import('@/views/coins/transactions.vue'),
  },
  { path: '/parcels', name: 'parcels', screen: () => import('@/views/parcels/index.vue') },
  { path: '/parcels/add', name: 'create-parcel', screen: () => import('@/views/parcels/create.vue') },
  { path: '/parcels/:id/edit', name: 'edit-parcel', screen: () => import('@/views/parcels/edit.vue') },
  {
    path: '/parcels/submit-parcel',
    name: 'submit-parcel',
    screen: () => import('@/views/parcels/submit_parcel.vue'),
  },
  { path: '/parcels/special-notice', name: 'special-notice', screen: soon },
  { path: '/parcels/extra-insurance', name: 'extra-insurance', screen: soon },
  { path: '/parcels/submit-parcel-detail', name: 'submit-parcel-detail', screen: soon },
  {
    path: '/parcels/submit-parcel-detail-page',
    name: 'submit-parcel-detail-page',
    screen: () => import('@/views/parcels/submit_parcel_detail_page.vue'),
    props: 'query',
  },
  { path: '/parcels/:id', name: 'parcels-detail', screen: () => import('@/views/parcels/detail.vue') },
  {
    path: '/parcels/:id/direct-delivery/:type',
    name: 'direct-delivery-form',
    screen: () => import('@/views/parcels/direct_delivery_form.vue'),
  },
  { path: '/notifications', name: 'notification', screen: () => import('@/views/notification/index.vue') },
  { path: '/profile', name: 'profile', screen: () => import('@/views/profile/index.vue') },
  { path: '/about-us', name: 'about-us', screen: () => import('@/views/profile/about_us.vue') },
  { path: '/notices', name: 'notice', screen: () => import('@/views/notice/index.vue') },
  {
    path: '/notices/:article_handle',
    name: 'notice-detail',
    screen: () => import('@/views/notice/detail.vue'),
    props: 'params',
  },
  { path: '/reviews', name: 'review', screen: () => import('@/views/review/index.vue') },
  { path: '/reviews/:id', name: 'review-detail', screen: () => import('@/views/review/detail.vue') },
  { path: '/video', name: 'video', screen: () => import('@/views/video/index.vue') },
  { path: '/video/:article_handle', name: 'video-detail', screen: () => import('@/views/video/detail.vue') },
  {
    path: '/profile/change-password',
    name: 'change-password',
    screen: () => import('@/views/profile/change_password.vue'),
  },
  {
    path: '/profile/change-email',
    name: 'change-email',
    screen: () => import('@/views/profile/change_email.vue'),
  },
  { path: '/shipments', name: 'shipments', screen: () => import('@/views/shipments/index.vue') },
  { path: '/help-center', name: 'help-center', screen: () => import('@/views/help-center/index.vue') },
  { path: '/help-center/faq', name: 'faq', screen: () => import('@/views/faq/index.vue') },
  { path: '/help-center/faq/:id', name: 'faq-detail', screen: () => import('@/views/faq/detail.vue') },
  {
    path: '/help-center/:handle',
    name: 'help-center-detail',
    screen: () => import('@/views/help-center/category.vue'),
  },
  {
    path: '/help-center/:handle/:info_handle',
    name: 'help-center-detail-info',
    screen: () => import('@/views/help-center/article.vue'),
    props: 'params',
  },
  { path: '/shipments/:id', name: 'shipments-detail', screen: () => import('@/views/shipments/detail.vue') },
  {
    path: '/shipments/:id/apply-discount',
    name: 'applyDiscount',
    screen: () => import('@/views/shipments/applyDiscount.vue'),
  },
  {
    path: '/shipments/:id/new-review',
    name: 'new-review',
    screen: () => import('@/views/shipments/newReview.vue'),
  },
  {
    path: '/shipments/:id/edit-address-and-courier',
    name: 'edit-address-and-courier',
    screen: () => import('@/views/shipments/edit_address_and_courier.vue'),
    props: 'query',
  },
  {
    path: '/shipments/:id/edit-billing-address',
    name: 'edit-billing-address',
    screen: () => import('@/views/shipments/edit_billing_address.vue'),
    props: 'query',
  },
  { path: '/coupon', name: 'coupon', screen: () => import('@/views/coupon/index.vue') },
  { path: '/coupon/history', name: 'coupon-history', screen: () => import('@/views/coupon/history.vue') },
  { path: '/my-friends', name: 'my-friends', screen: () => import('@/views/my-friends.vue') },
  {
    path: '/my-cards',
    name: 'my-cards',
    screen: () => import('@/views/my-cards/index.vue'),
    props: 'params',
    keepsParams: true,
  },
  { path: '/my-cards/maybank', name: 'maybank', screen: () => import('@/views/my-cards/maybank.vue') },
  {
    path: '/my-cards/bank-account',
    name: 'bank-account',
    screen: () => import('@/views/my-cards/bank_accounts.vue'),
  },
  {
    path: '/my-cards/bank-account/add',
    name: 'add-bank-account',
    screen: () => import('@/views/my-cards/AddBankAccount.vue'),
    props: 'params',
  },
  {
    path: '/my-cards/bank-account/:id/edit',
    name: 'edit-bank-account',
    screen: () => import('@/views/my-cards/AddBankAccount.vue'),
  },
  { path: '/my-cards/tng', name: 'tng', screen: () => import('@/views/my-cards/tng.vue') },
  {
    path: '/my-cards/credit-card',
    name: 'credit-card',
    screen: () => import('@/views/my-cards/credit_card.vue'),
    props: 'params',
    keepsParams: true,
  },
  { path: '/recommend-share', name: 'recommend-share', screen: () => import('@/views/referral/index.vue') },
  {
    path: '/recommend-share/transaction',
    name: 'recommend-share-transaction',
    screen: () => import('@/views/referral/transactions.vue'),
    props: 'params',
  },
  {
    path: '/recommend-share/share-history',
    name: 'recommend-share-history',
    screen: () => import('@/views/referral/share-history.vue'),
  },
  {
    path: '/recommend-share/submit-referral',
    name: 'recommend-share-submit-referral',
    screen: () => import('@/views/referral/submit.vue'),
  },
  {
    path: '/recommend-share/apply-cashback',
    name: 'recommend-share-apply-cashback',
    screen: commissionWithdrawal,
  },
  {
    path: '/recommend-share/image-referral',
    name: 'recommend-share-image-referral',
    screen: () => import('@/views/referral/image.vue'),
    props: 'query',
  },
  {
    path: '/recommend-share/share-detail',
    name: 'recommend-share-detail',
    screen: () => import('@/views/referral/share-detail.vue'),
  },
  { path: '/donation', name: 'donation', screen: () => import('@/views/donation/index.vue') },
  { path: '/donation/:handle', name: 'event-detail', screen: () => import('@/views/donation/detail.vue') },
  { path: '/profile/lumora-pro', name: 'lumora-pro', screen: () => import('@/views/profile/lumora_pro.vue') },
  { path: '/mercato', name: 'mercato', screen: () => import('@/views/mercato/index.vue') },
  { path: '/mercato/detail', name: 'mercato-detail', screen: () => import('@/views/mercato/detail.vue') },
  { path: '/mercato/order', name: 'mercato-order', screen: () => import('@/views/mercato/order.vue') },
  {
    path: '/mercato/order/:order_no([^/]+)',
    name: 'order-detail',
    screen: () => import('@/views/mercato/order_details.vue'),
  },
  {
    path: '/mercato/order/:order_no(order-tracking)',
    name: 'order-tracking',
    screen: () => import('@/views/mercato/order_tracking.vue'),
    fixed: { order_no: 'order-tracking' },
  },
  {
    path: '/mercato/shopping-cart',
    name: 'shopping-cart',
    screen: () => import('@/views/mercato/shopping_cart.vue'),
  },
  { path: '/mercato/favourite', name: 'favourite', screen: () => import('@/views/mercato/favourite.vue') },
  {
    path: '/profile/notification-setting',
    name: 'notification-setting',
    screen: () => import('@/views/profile/notification_setting.vue'),
  },
  {
    path: '/profile/account-deletion',
    name: 'account-deletion',
    screen: () => import('@/views/profile/account_deletion.vue'),
  },
  { path: '/profile/my-student', name: 'my-student', screen: () => import('@/views/profile/student.vue') },
  {
    path: '/profile/my-student/history',
    name: 'student-history',
    screen: () => import('@/views/profile/student_history.vue'),
  },
  {
    path: '/profile/whatsapp-verify',
    name: 'whatsapp-verify',
    screen: () => import('@/views/profile/whatsapp_verify.vue'),
  },
  { path: '/profile/join-us', name: 'join-us', screen: () => import('@/views/profile/join_us.vue') },
  { path: '/setting', name: 'setting', screen: () => import('@/views/setting/index.vue') },
  { path: '/mercato/checkout', name: 'checkout', screen: () => import('@/views/mercato/checkout.vue') },
  {
    path: '/mercato/mercato-payment-method',
    name: 'mercato-payment-method',
    screen: () => import('@/views/mercato/payment_method.vue'),
  },
  {
    path: '/profile/user-profile',
    name: 'user-profile',
    screen: () => import('@/views/profile/user_profile.vue'),
  },
  {
    path: '/shipping-fee-calculator',
    name: 'shipping-fee-calculator',
    screen: () => import('@/views/shipping-fee-calculator/index.vue'),
  },
  {
    path: '/job-application',
    name: 'job-application',
    screen: () => import('@/views/job-application/index.vue'),
  },
  {
    path: '/job-application-form',
    name: 'job-application-form',
    screen: () => import('@/views/job-application/form.vue'),
  },
  {
    path: '/job-application-history',
    name: 'job-application-history',
    screen: () => import('@/views/job-application/history.vue'),
  },
  { path: '/taobao', name: 'taobao', screen: () => import('@/views/taobao/index.vue') },
  { path: '/invoice/:invoice_id', name: 'invoice', screen: () => import('@/views/invoice/index.vue') },
  {
    path: '/suggestion-box',
    name: 'suggestion-box',
    screen: () => import('@/views/suggestion-box/index.vue'),
  },
  { path: '/community', name: 'community', screen: () => import('@/views/community/creation.vue') },
  { path: '/community/my', name: 'my_community', screen: () => import('@/views/community/index.vue') },
  {
    path: '/community/new',
    name: 'new-article',
    screen: () => import('@/views/community/new_article.vue'),
    keepsParams: true,
  },
  { path: '/community/withdraw', name: 'community-withdraw', screen: commissionWithdrawal },
  {
    path: '/community/bookmarks',
    name: 'community-bookmark',
    screen: () => import('@/views/community/bookmark.vue'),
  },
  {
    path: '/community/notification',
    name: 'post-notification',
    screen: () => import('@/views/community/notification.vue'),
  },
  {
    path: '/community/transaction',
    name: 'community-transation',
    screen: () => import('@/views/community/statements.vue'),
  },
  {
    path: '/community/transaction/detail',
    name: 'community-transaction-detail',
    screen: () => import('@/views/community/statement_detail.vue'),
    props: 'params',
  },
  { path: '/community/:id', name: 'community-detail', screen: () => import('@/views/community/detail.vue') },
  {
    path: '/community/bookmarks/:id',
    name: 'community-bookmark-detail',
    screen: () => import('@/views/community/detail.vue'),
  },
  {
    path: '/qrlogin/:token/:hash',
    name: 'qrlogin',
    screen: () => import('@/views/qrlogin.vue'),
    props: 'params',
    keepsParams: true,
  },
  {
    path: '/recommends/items/taobao-:id.html',
    name: 'taobao_item_detail',
    screen: () => import('@/views/recommends/taobao_item_detail.vue'),
  },
  { path: '/profile/level', name: 'level', screen: () => import('@/views/level/index.vue') },
  { path: '/appointment', name: 'appointment', screen: () => import('@/views/appointment/index.vue') },
  {
    path: '/merchant-vouchers/:id',
    name: 'merchant-voucher-detail',
    screen: () => import('@/views/merchants/detail.vue'),
  },
  { path: '/redeem-coupon', name: 'redeem-coupon', screen: () => import('@/views/coins/redeem.vue') },
  { path: '/clubs', name: 'clubs', screen: () => import('@/views/clubs/index.vue') },
  { path: '/clubs/:id', name: 'clubs-detail', screen: () => import('@/views/clubs/detail.vue') },
  {
    path: '/merchant-promotion',
    name: 'merchant-deals',
    screen: () => import('@/views/merchants/deals.vue'),
  },
]
