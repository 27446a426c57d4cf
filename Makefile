# make play | test | soak | bench | balance | worth | figures | check | names
# SAN=1: with the address and undefined-behaviour sanitizers
BUILD = $(if $(SAN),build-san,build)
OPTIONS = $(if $(SAN),-DSAN=ON) $(if $(CI),-DSTRICT=ON -Werror=dev -Werror=deprecated)
export LSAN_OPTIONS = suppressions=$(CURDIR)/tests/leaks.txt:print_suppressions=0
# Otherwise the search for leaks crashes where a graphics driver is installed.
export ASAN_OPTIONS = intercept_tls_get_addr=0

play: configure  # builds only the game, which is much faster than building the tests, too
	@echo "Building the game; the first time takes some minutes."
	@cmake --build $(BUILD) --target valdric
	@$(BUILD)/valdric $(ARGS)

test: build
	@ctest --test-dir $(BUILD) -j$$(nproc) --timeout 900 --output-on-failure $(TEST)

soak: build  # the randomised tests, each for SOAK seconds; TEST="-R Presses" selects some
	@SOAK=$(or $(SOAK),3600) ctest --test-dir $(BUILD) -j$$(nproc) --timeout 20000 --output-on-failure $(or $(TEST),-R Random)
	@grep -h "seeds from" $(BUILD)/Testing/Temporary/LastTest.log

bench: build
	@cmake --build $(BUILD) --target measurements
	@BUILD=$(BUILD) bench/run.sh

balance: build  # scripted players fight on all maps; bench/campaign.cpp describes ARGS
	@cmake --build $(BUILD) --target campaign
	@$(BUILD)/bench/campaign $(ARGS)

worth: build  # what each purchase brings in battle; bench/worth/worth.cpp describes ARGS
	@cmake --build $(BUILD) --target worth
	@$(BUILD)/bench/worth $(ARGS)

figures: build  # plays whole battles and prints their exact results, to compare before and after a refactoring
	@cmake --build $(BUILD) --target figures
	@$(BUILD)/bench/figures $(ARGS)

names: FILES ?= $(shell git diff --name-only --diff-filter=d HEAD -- '*.cpp')
names:  # checks the naming rules of .clang-tidy in the changed files, or in FILES
	@command -v clang-tidy-16 >/dev/null || { echo "This needs the Debian package clang-tidy-16."; exit 1; }
	@cmake -S . -B build-names -G Ninja -DUNITY=OFF -DCCACHE=OFF >/dev/null
# With caret diagnostics, Clang would also count the warnings that --quiet hides.
	@echo $(strip $(FILES)) | xargs -rn1 -P$$(nproc) clang-tidy-16 --quiet -p build-names --extra-arg=-fno-caret-diagnostics

check: build
	@$(BUILD)/valdric --check

configure:
	@tools/install.sh
	@[ ! -e $(BUILD) -o -w $(BUILD) ] || { echo "$(BUILD)/ belongs to another user, perhaps root. Delete it first."; exit 1; }
	@cmake -S . -B $(BUILD) -G Ninja $(OPTIONS) >/dev/null

build: configure
	@tools/install.sh libboost-dev  # only the server needs it
	@cmake --build $(BUILD)

.PHONY: play test soak bench balance worth figures names check configure build
