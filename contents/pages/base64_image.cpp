/*
 * Decodes the icon text anew on each read, and gives a null image for an empty text.
 */
#include "contents/pages/base64_image.h"

#include "core/files/image_utility.h"

QImage Base64Image::image() const
{
    return m_text.isEmpty() ? QImage() : Util::Utility::MakeSpriteFromBase64(m_text);
}

#include "moc_base64_image.cpp"
