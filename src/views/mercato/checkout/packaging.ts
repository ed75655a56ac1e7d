const pictures: Record<string, string> = {
  wooden_frame_protection: 'static/service-wood-frame.png',
  parcel_enforcement: 'static/service-protection.png',
}

export const packagingPicture = (key: string) => pictures[key] ?? 'static/parcel_service.png'
