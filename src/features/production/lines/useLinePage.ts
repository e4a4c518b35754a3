import { ref, type Ref } from 'vue'
import { useWriteGuard } from '@/common/async'
import { settleTypeAheads } from '@/components/typeAhead'
import { toast } from '@/platform/dialogs'
import { usePage } from '@/platform/navigation'
import type { LineKind, SaveLine } from '../contracts'

interface LinePageOptions<Line> {
  blank(): Line
  /** The text of the first check that fails. */
  problem(line: Line): string | undefined
  handBack: SaveLine<Line>
}

export type LinePage = ReturnType<typeof useLinePage>['editor']

/** The editor's own copy of a line, and its way back to the order. */
export function useLinePage<Line extends { id?: unknown }>(
  kind: LineKind,
  { blank, problem, handBack }: LinePageOptions<Line>,
) {
  const page = usePage()
  const { index, isDisabled } = page.query
  const isNew = index === undefined
  const line = ref(page.json<Line>(kind.parameter) ?? blank()) as Ref<Line>

  const save = useWriteGuard().guard(async (goesOn: boolean) => {
    await settleTypeAheads()
    // The page can still be tapped while it slides away.
    if (!page.isTop.value) return
    const fault = problem(line.value)
    if (fault) return toast(fault)

    if (isNew) handBack({ ...line.value }, false)
    else handBack({ ...line.value }, true, Number(index))
    if (!goesOn) return void page.close()
    toast('添加成功！')
    line.value = blank()
  })

  const editor = {
    title: isNew ? kind.addTitle : kind.editTitle,
    button: line.value.id ? '保存' : '添加',
    isNew,
    save,
  }
  return { line, editor, readonly: isDisabled === 'true' }
}
