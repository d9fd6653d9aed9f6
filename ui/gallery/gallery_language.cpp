#include "ui/gallery/gallery_language.h"

#include "core/texts/text_manager.h"

void GalleryLanguage::flip()
{
    using enum quor00_TextManager::eLanguage;
    quor00_TextManager::setSystemLanguage(quor00_TextManager::IsSystemLaungageToJp() ? English : Japanese);
}

#include "moc_gallery_language.cpp"
