#include "select_country_scene.h"

#include "base/content_check.h"
#include "base/device.h"
#include "design/game_tables.h"
#include "screens/picture_names.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

#include <sstream>

REGISTER_COMPONENT(SelectCountryScene)

void SelectCountryScene::OnOpenWith(const CountryQuestion& question) {
    m_question = question;
    const auto& known = GameTables::Instance().countries;
    const std::string& chosen = m_question.country;
    const std::string own = Device::Country();
    m_rows.push_back({});
    if (known.contains(chosen)) AddCountry(chosen);
    if (known.contains(own) && own != chosen) AddCountry(own);
    // The order is the language's own: "A af eg ... B be".
    std::istringstream order(Ui::Get().texts.Get("country/order"));
    for (std::string word; order >> word;) known.contains(word) ? AddCountry(word) : AddLetter(word);
    letters->maxValue = float(m_letters.size());
    list->onScroll.Add<&SelectCountryScene::MarkLetters>(this);
    list->Bind(this);
    MarkLetters();
}

// What the order leaves out cannot be chosen, and nobody would miss it.
static const ContentCheck countries("countries", [](ContentCheck::Faults& faults) {
    const std::string order = " " + Ui::Get().texts.Get("country/order") + " ";
    for (const auto& [code, name] : DesignTables::LoadIgnoringFaults().countries) {
        const std::string place = "SocialDataLoader/country.csv, code " + code;
        if (!Ui::Get().pictures.Has(PictureNames::CountryFlag(code))) faults.Add(place, "no flag");
        if (order.find(" " + code + " ") == order.npos) faults.Add(place, "not in the text country/order");
    }
});

void SelectCountryScene::AddCountry(const std::string& country) {
    if (m_rows.back().to - m_rows.back().from == size_t(columns))
        m_rows.push_back({"", m_countries.size(), m_countries.size()});
    m_countries.push_back(country);
    ++m_rows.back().to;
}

void SelectCountryScene::AddLetter(const std::string& sign) {
    if (m_countries.empty()) m_rows.clear();
    Node& own = Instantiate(*letter, letter->Parent());
    own.GetInChildren<Text>()->SetPlainText(sign);
    own.SetActive(true);
    m_letters.push_back({own.Find("Mark"), CellCount()});
    m_rows.push_back({sign, m_countries.size(), m_countries.size()});
}

void SelectCountryScene::ShowCell(int index, Node& cell) {
    const Row& row = m_rows[size_t(index)];
    cell.Find("Letter")->Get<Text>()->SetPlainText(row.letter);
    std::vector<Button*> places;
    cell.GetAll(places);
    for (size_t i = 0; i < places.size(); ++i) {
        Node& place = places[i]->GetNode();
        const size_t at = row.from + i;
        place.SetActive(at < row.to);
        if (at >= row.to) continue;
        place.name = m_countries[at];
        place.Find("Flag")->Get<Image>()->sprite = PictureNames::CountryFlag(m_countries[at]);
        place.Find("Name")->Get<Text>()->ShowKey("country/" + m_countries[at]);
        places[i]->click.number = float(at);
    }
}

void SelectCountryScene::Choose(int index) {
    if (m_question.answer) m_question.answer(m_countries[size_t(index)]);
    Close();
}

void SelectCountryScene::GoToLetter(float place) {
    if (m_letters.empty()) return;  // an order without letters, or a screen that was opened with nothing
    list->ScrollToCell(m_letters[std::min(size_t(place), m_letters.size() - 1)].row);
}

void SelectCountryScene::MarkLetters() {
    letters->value = -1;  // the same letter leads back there
    const float from = list->Offset().y / rowHeight, to = from + list->ViewSize().y / rowHeight;
    for (size_t i = 0; i < m_letters.size(); ++i) {
        const int end = i + 1 < m_letters.size() ? m_letters[i + 1].row : CellCount();
        m_letters[i].mark->SetActive(float(end) > from && float(m_letters[i].row) < to);
    }
}
