#include "thai_words.h"

#include <thai/thwbrk.h>

#include <memory>
#include <string>

std::vector<int> ThaiWordStarts(std::wstring_view letters) {
    static const std::unique_ptr<ThBrk, decltype(&th_brk_delete)> dictionary(th_brk_new(nullptr), &th_brk_delete);
    std::vector<int> starts(letters.size());
    const int count = dictionary ? th_brk_wc_find_breaks(dictionary.get(), std::wstring(letters).c_str(), starts.data(),
                                                         starts.size())
                                 : 0;
    starts.resize(size_t(std::max(count, 0)));
    return starts;
}
